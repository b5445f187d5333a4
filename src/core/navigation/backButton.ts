/** Who takes the back key first: the highest number. */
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
  /** Written in while an answer sheet or a player holds the key. */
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

/** Takes the back key until the returned function is called. */
export function holdBackButton(priority: number, handler: () => void = () => {}) {
  const action = { priority, handler };
  actions.push(action);
  return () => {
    const index = actions.indexOf(action);
    if (index >= 0) actions.splice(index, 1);
  };
}

/** True while something above the screens takes the back key, or the screen itself. */
export const isBackHeld = () => actions.some(({ priority }) => priority > BackPriority.app);

/** One press of the back key. Among equals, the one that came last takes it. */
export function pressBack() {
  const first = actions.reduce<BackAction | undefined>(
    (best, action) => (best && best.priority > action.priority ? best : action),
    undefined,
  );
  first?.handler();
}
