/** The start page knows where the app's picture lies. */
export const appIcon = document.querySelector<HTMLLinkElement>('link[rel=icon]')?.href ?? '';
