const forbidden = {
  FORBID_TAGS: ['form', 'input', 'button', 'textarea', 'select', 'iframe', 'object', 'embed', 'style', 'map'],
  // A named element becomes a property of the window, where it could pass for the phone's bridge.
  FORBID_ATTR: ['id', 'name'],
  ADD_TAGS: ['audio', 'source'],
  ADD_ATTR: ['controls', 'duration'],
};

/** Pictures come with sizes made for paper; without them they fit the screen. */
const withoutPictureStyles = (html: string) => html.replace(/<img\b[^>]*>/g, (tag) => tag.replace(/ style="[^"]*"/, ''));

/** Keeps ordinary tags, inline styles, pictures and audio of a platform's markup. */
export async function sanitise(html: string) {
  if (!/[<&]/.test(html)) return html;
  const { default: DOMPurify } = await import('dompurify');
  return withoutPictureStyles(DOMPurify.sanitize(html, forbidden));
}
