import type { Addresses } from './types';

type Moved<Address, Path> = Path extends string
  ? Address extends `${string}?${infer Query}`
    ? `${Path}?${Query}`
    : Path
  : Address;

type AtPaths<F extends { states: Addresses }, Paths> = Omit<F, 'states'> & {
  states: { [Name in keyof F['states']]: Moved<F['states'][Name], Name extends keyof Paths ? Paths[Name] : undefined> };
};

/** Returns a shared feature with some of its paths replaced by this app's own. Query parameters stay as they are. */
export function atPaths<F extends { states: Addresses }, const Paths extends { [Name in keyof F['states']]?: string }>(
  feature: F,
  paths: Paths,
) {
  const states = Object.fromEntries(
    Object.entries(feature.states).map(([name, address]) => {
      const path = paths[name as keyof Paths] as string | undefined;
      return [name, path === undefined ? address : address.replace(/^[^?]*/, path)];
    }),
  );
  return { ...feature, states } as unknown as AtPaths<F, Paths>;
}
