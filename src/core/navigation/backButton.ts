/** Priorities of back key handlers: the highest number gets the key. */
export const BackPriority = {
  app: 100,
  picker: 101,
  scanner: 201,
  loading: 301,
  exercisePlayer: 302,
  dialog: 400,
  blockingDialog: 401,
  viewer: 500,
  photoViewer: 501,
  /** The text input bar. Its priority is high because it opens on top of answer sheets and players, which also handle the back key. */
  inputArea: 501,
  drawingBoard: 501,
  consent: 505,
  lessonPlayer: 550,
  update: 800,
  paused: 1000,
} as const;

interface BackAction {
  priority: number;
  handler: () => void;
}

const actions: BackAction[] = [];

/** Registers a handler for the back key. Returns a function that removes the handler. */
export function holdBackButton(priority: number, handler: () => void = () => {}) {
  const action = { priority, handler };
  actions.push(action);
  return () => {
    const index = actions.indexOf(action);
    if (index >= 0) actions.splice(index, 1);
  };
}

/** True while a dialog, viewer or screen has a back key handler that takes priority over the app's default handler. */
export const isBackHeld = () => actions.some(({ priority }) => priority > BackPriority.app);

/** Handles one press of the back key. Among handlers of equal priority, the one registered last gets it. */
export function pressBack() {
  const first = actions.reduce<BackAction | undefined>(
    (best, action) => (best && best.priority > action.priority ? best : action),
    undefined,
  );
  first?.handler();
}
