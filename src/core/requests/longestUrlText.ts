/**
 * Maximum number of characters of a text that is sent in a request's URL. Servers limit the URL to 8 kB, an encoded
 * Chinese character takes nine bytes, and there must be room for other parameters, such as the ids of a whole class.
 */
export const longestUrlText = 600;
