/** Returns a gallery page's name from its path: "../ui/prompt/prompt.gallery.vue" gives "prompt". */
export const pageName = (path: string) => path.split('/').at(-1)!.replace('.gallery.vue', '');

export const pageNames = Object.keys(import.meta.glob('../**/*.gallery.vue'))
  .map(pageName)
  .sort();
