import type { Component } from 'vue';

export type ScreenLoader = () => Promise<{ default: Component }>;

export type ScreenParams = Record<string, string | undefined>;

/** Names of states and their addresses: a path with `:name` segments, then the query parameters after "?", joined by "&". */
export type Addresses = Record<string, string>;

/**
 * What the user does at one place of the app: its states and the screens that show
 * them. A name is dotted: the shell, then the screen's own word. A state without a
 * screen is shown by its parent's: `main.paper.exam` by that of `main.paper`.
 */
export interface Feature<States extends Addresses = Addresses> {
  states: States;
  screens: Screens<States>;
  /** States whose screen is built anew on every entry; others stay as they were while they are in the history. */
  uncached?: readonly string[];
  /** States that turn to whichever pupil is selected; every other one keeps the pupil with whom it was opened. */
  followsPupil?: readonly string[];
  /** Further addresses, of what is done on the way: each leads to the state where that is done. */
  steps?: Readonly<Record<string, Link>>;
  /** Whether a state is for who is signed in; others get home from its address. Absent: for everybody. */
  admits?: (state: string) => boolean;
}

export type Screens<States extends Addresses = Addresses> = { [Name in keyof States]?: ScreenLoader };

/** One state as the navigation keeps it. */
export interface ScreenState {
  name: string;
  url: string;
  screen?: ScreenLoader;
  cache?: 'off';
  followsPupil?: boolean;
  admits?: Feature['admits'];
}

/** What surrounds a group of screens: runs when one of them is entered from outside. */
export interface Shell {
  url: string;
  enter?: () => void;
}

/**
 * Every app enters the addresses of its features here, by declaration merging, so
 * that a wrong name or parameter in `go()` fails the type check.
 * @public
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface AppStates {}

type States = AppStates[keyof AppStates];
type NamesOf<S> = S extends unknown ? keyof S & string : never;
type AddressOf<Name extends string, S = States> = S extends Record<Name, infer Url extends string> ? Url : never;

type PathNames<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | PathNames<`/${Rest}`>
  : Path extends `${string}:${infer Name}` ? Name : never;
type QueryNames<Query extends string> = Query extends `${infer Name}&${infer Rest}` ? Name | QueryNames<Rest> : Query;
type ParamNames<Url extends string> = Url extends `${infer Path}?${infer Query}` ? PathNames<Path> | QueryNames<Query> : PathNames<Url>;
/** A state inside another one also takes that one's parameters. */
type OwnAndParents<Name extends string> = Name extends `${infer Shell}.${infer Parent}.${string}`
  ? ParamNames<AddressOf<Name>> | ParamNames<AddressOf<`${Shell}.${Parent}`>>
  : ParamNames<AddressOf<Name>>;

export type StateName = NamesOf<States>;
export type ParamsOf<Name extends StateName> = { [Param in OwnAndParents<Name>]?: string | number | boolean | null };

/** A place to go to, as data. Make it with `link`. */
export interface Link {
  state: string;
  params: Record<string, unknown>;
}

export const link = <Name extends StateName>(state: Name, params: ParamsOf<Name> = {}): Link => ({ state, params });
