import { handOver } from '@/core/storage';

/** The page that the app itself leads to. Never from an address: a link could show any page as one of ours. */
export const openedPage = handOver<{ url: string; title: string }>();
