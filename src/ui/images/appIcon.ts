/** URL of the app's icon, read from the start page. */
export const appIcon = document.querySelector<HTMLLinkElement>('link[rel=icon]')?.href ?? '';
