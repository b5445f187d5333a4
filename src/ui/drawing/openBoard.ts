export interface BoardOptions {
  /** A picture to draw on. */
  uri?: string;
  color?: string;
  backgroundColor?: string;
  /** Extra buttons below the board. */
  buttons?: { text: string; onTap: (isBlank: boolean) => void }[];
  /**
   * Called when the user taps close or confirm, instead of the board closing itself.
   * With this callback the board stays open until `remove` is called, and `getImg` returns the image with its white margins.
   */
  answered?: (isConfirmed: boolean, isBlank: boolean) => void;
}

export interface OpenBoard {
  getImg: () => string;
  remove: () => void;
}

let current: OpenBoard | undefined;

/** Registers the open board; the returned function unregisters it. */
export function setOpenBoard(board: OpenBoard) {
  current = board;
  return () => {
    if (current === board) current = undefined;
  };
}

export const openBoard = () => current;
