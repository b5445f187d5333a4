import type { Component } from 'vue';

export type ScreenLoader = () => Promise<{ default: Component }>;

export type ScreenParams = Record<string, string | undefined>;

/** Maps state names to URLs: a path with `:name` segments, then the query parameters after "?", joined by "&". */
export type Addresses = Record<string, string>;

/**
 * A feature's states and their screens. A state's name is its shell's name, a dot and the screen's name, such as `main.paper`.
 * A child state such as `main.paper.exam` may have no screen. It is then shown by the screen of its parent state.
 */
export interface Feature<States extends Addresses = Addresses> {
  states: States;
  screens: Screens<States>;
  /** States whose screen is recreated each time it is shown. Other screens are cached while they are in the history. */
  uncached?: readonly string[];
  /** States that show whichever pupil is selected at the moment. Returning to any other state reselects the pupil it was opened with. */
  followsPupil?: readonly string[];
  /**
   * States that only the app itself may open, because their parameters decide who receives what the user writes. A link to
   * one, or its URL typed by hand, leads home.
   */
  inner?: readonly string[];
  /** Extra URL paths that have no screen of their own, each with the link that it redirects to. */
  steps?: Readonly<Record<string, Link>>;
  /** Returns whether the signed-in account may open a state; if not, the app goes home. If absent, all accounts may. */
  admits?: (state: string) => boolean;
}

export type Screens<States extends Addresses = Addresses> = { [Name in keyof States]?: ScreenLoader };

/** A state as stored in the navigation's state table. */
export interface ScreenState {
  name: string;
  url: string;
  screen?: ScreenLoader;
  cache?: 'off';
  followsPupil?: boolean;
  isInner?: boolean;
  admits?: Feature['admits'];
}

/** A group of screens with a common URL prefix. `enter` runs when the user navigates into the group from outside it. */
export interface Shell {
  url: string;
  enter?: () => void;
}

/**
 * Every app adds the URLs of its features here by declaration merging, so that a
 * wrong name or parameter in `go()` fails the type check.
 * @public
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppStates {}

type States = AppStates[keyof AppStates];
type NamesOf<S> = S extends unknown ? keyof S & string : never;
type AddressOf<Name extends string, S = States> = S extends Record<Name, infer Url extends string> ? Url : never;

type PathNames<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | PathNames<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;
type QueryNames<Query extends string> = Query extends `${infer Name}&${infer Rest}` ? Name | QueryNames<Rest> : Query;
type ParamNames<Url extends string> = Url extends `${infer Path}?${infer Query}`
  ? PathNames<Path> | QueryNames<Query>
  : PathNames<Url>;
/** A state's parameter names, including those of its parent state. */
type OwnAndParents<Name extends string> = Name extends `${infer Shell}.${infer Parent}.${string}`
  ? ParamNames<AddressOf<Name>> | ParamNames<AddressOf<`${Shell}.${Parent}`>>
  : ParamNames<AddressOf<Name>>;

export type StateName = NamesOf<States>;
export type ParamsOf<Name extends StateName> = { [Param in OwnAndParents<Name>]?: string | number | boolean | null };

/** A navigation target as plain data. Create it with `link`. */
export interface Link {
  state: string;
  params: Record<string, unknown>;
}

export const link = <Name extends StateName>(state: Name, params: ParamsOf<Name> = {}): Link => ({ state, params });
