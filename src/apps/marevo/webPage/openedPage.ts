import { untilSignOut } from '@/core/storage';

/** The web page to open. Never passed in the URL, because a crafted link could then show any page as part of the app. */
export const openedPage = untilSignOut<{ url: string; title: string }>();
