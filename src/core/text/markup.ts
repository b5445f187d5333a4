const entities: [RegExp, string][] = [
  [/&amp;/g, '&'],
  [/&lt;/g, '<'],
  [/&gt;/g, '>'],
  [/&nbsp;/g, ' '],
  [/&#39;/g, "'"],
  [/&quot;/g, '"'],
];

/** Turns character entities back into characters; the ampersand first, so a text escaped twice is read too. */
export const transleTxtStyle = (text?: string | null) =>
  entities.reduce((result, [entity, character]) => result.replace(entity, character), text ?? '');

/** A markup text as plain text, for where no markup can stand. */
export const plainText = (text?: string | null) => transleTxtStyle((text ?? '').replace(/<[^>]+>/g, ''));

/** A one-line preview of a markup text: without its tags and spaces. */
export const hideHtml = (text?: string | null) => (text ?? '').replace(/<.+?>/g, '').replace(/ /g, '');
