/** "../ui/prompt/prompt.gallery.vue" is the page "prompt". */
export const pageName = (path: string) => path.split('/').at(-1)!.replace('.gallery.vue', '');

export const pageNames = Object.keys(import.meta.glob('../**/*.gallery.vue')).map(pageName).sort();
