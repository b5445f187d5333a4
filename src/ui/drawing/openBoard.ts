export interface BoardOptions {
  /** A picture to draw on. */
  uri?: string;
  color?: string;
  backgroundColor?: string;
  /** Shown below the board. */
  buttons?: { text: string; onTap: (isBlank: boolean) => void }[];
  /**
   * Takes over what closing and confirming do: the board then stays until `remove`,
   * and `getImg` gives the whole picture.
   */
  answered?: (isConfirmed: boolean, isBlank: boolean) => void;
}

export interface OpenBoard {
  getImg: () => string;
  remove: () => void;
}

let current: OpenBoard | undefined;

/** The board on the screen; the returned function forgets it. */
export function setOpenBoard(board: OpenBoard) {
  current = board;
  return () => {
    if (current === board) current = undefined;
  };
}

export const openBoard = () => current;
