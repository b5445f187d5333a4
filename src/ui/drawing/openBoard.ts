export interface BoardOptions {
  /** A picture to draw on. */
  uri?: string;
  color?: string;
  backgroundColor?: string;
  /** Shown below the board. */
  buttons?: { text: string; onTap: (isBlank: boolean) => void }[];
  /**
   * Replaces the default handling of close and confirm. The board then stays open
   * until `remove`, and `getImg` returns the untrimmed image.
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
