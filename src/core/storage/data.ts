/** What one screen hands to the next when it is too much for a URL. */
export const data: Record<string, any> = {};
