import type { Addresses } from './types';

type Moved<Address, Path> = Path extends string ? (Address extends `${string}?${infer Query}` ? `${Path}?${Query}` : Path) : Address;

type AtPaths<F extends { states: Addresses }, Paths> = Omit<F, 'states'> & {
  states: { [Name in keyof F['states']]: Moved<F['states'][Name], Name extends keyof Paths ? Paths[Name] : undefined> };
};

/** A shared feature under paths of this app's own; what may follow them stays as it is. */
export function atPaths<F extends { states: Addresses }, const Paths extends { [Name in keyof F['states']]?: string }>(feature: F, paths: Paths) {
  const states = Object.fromEntries(Object.entries(feature.states).map(([name, address]) => {
    const path = paths[name as keyof Paths] as string | undefined;
    return [name, path === undefined ? address : address.replace(/^[^?]*/, path)];
  }));
  return { ...feature, states } as unknown as AtPaths<F, Paths>;
}
