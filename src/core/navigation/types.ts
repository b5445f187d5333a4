import type { Component } from 'vue';

/** A screen's address and how long it lives. */
export interface ScreenState<Key extends string = string> {
  /** Dotted: the shell, then the screen's own word. */
  name: string;
  /** Path with `:name` segments, then the query parameters after "?", joined by "&". */
  url: string;
  /** Which screen it shows; absent: its parent shows it, or it is still to come. */
  screen?: Key;
  /** "off": built anew on every entry; otherwise kept while it stays in the history. */
  cache?: 'off';
}

/** What surrounds a group of screens: runs when one of them is entered from outside. */
export interface Shell {
  url: string;
  enter?: () => void;
}

export type ScreenLoader = () => Promise<{ default: Component }>;

export type ScreenParams = Record<string, string | undefined>;
