/**
 * Holds the options that an app passes to a feature in its `features.ts`, such as `orders({ types: '2,10' })`.
 * The feature's screens read the options from `chosen`. `usual` holds the defaults.
 */
export function featureOptions<Options extends object>(usual?: Options) {
  let chosen = usual;
  return {
    choose(options: Options) {
      chosen = { ...usual, ...options };
    },
    get chosen(): Options {
      if (!chosen) throw new Error("No app has listed this feature: call it in the app's features.ts");
      return chosen;
    },
  };
}
