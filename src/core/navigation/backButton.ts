/** The layers in which the app is drawn, from the bottom up. `app` is the default handler; while the app is `paused`, nothing gets the key. */
const layers = ['app', 'screen', 'subApp', 'overlay', 'loading', 'dialog', 'fullScreen', 'paused'] as const;

export type BackLayer = (typeof layers)[number];

interface BackAction {
  height: number;
  handler: () => void;
}

const actions: BackAction[] = [];

/** Registers a back key handler for something drawn in `layer`. Returns a function that removes the handler. */
export function holdBackButton(layer: BackLayer, handler: () => void = () => {}) {
  const action = { height: layers.indexOf(layer), handler };
  actions.push(action);
  return () => {
    const index = actions.indexOf(action);
    if (index >= 0) actions.splice(index, 1);
  };
}

/** True if something above `layer` handles the back key. */
export const isBackHeldAbove = (layer: BackLayer) => actions.some(({ height }) => height > layers.indexOf(layer));

/** Handles one press of the back key: the topmost layer gets it, and within a layer the handler registered last. */
export function pressBack() {
  const top = actions.reduce<BackAction | undefined>(
    (best, action) => (best && best.height > action.height ? best : action),
    undefined,
  );
  top?.handler();
}
