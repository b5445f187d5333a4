/** One answer card as the recogniser has read it. */
export interface ScannedCard {
  cardInfo: {
    /** Id of the paper. */
    eid: number | string;
    cardnum: number | string;
    /** Which of the paper's cards this is, and how many there are. */
    currentPage: number;
    pageCount: number;
    exerciseCount: number;
    exerciseTotal: number;
    /** The card's size in pixels. If it is wider than high, the card is A3. */
    width: number;
    height: number;
    /** 1: the card has boxes for handwritten scores. */
    grade?: number;
    examTitle: string;
    /** Academy cards only: the study task that the card belongs to. */
    extra?: { type: number; value: number | string };
  };
  exam: { exercises: ScannedExercise[] };
  /** "0" or empty: none was filled in. */
  studentID: string;
  /** File URL of the photo. */
  cardPath: string;
  /** The recogniser's version, sent along with the card. */
  versionNO: number;
  pixel: number;
  /** The photo shows glare. */
  isReflect: boolean;
  /** Images of the handwritten numbers, collected to improve the recogniser. */
  imageList?: unknown[];
  /** A handwritten score was higher than full marks. */
  numberFeedback?: boolean;
}

export interface ScannedExercise {
  exerciseID: number | string;
  num: string;
  type: number;
  /** Number of the question's items in the whole paper. If it exceeds `items.length`, this card has only some of them. */
  itemCount?: number;
  items: ScannedItem[];
}

export interface ScannedItem {
  exerciseItemID: number | string;
  num: string;
  type: number;
  optionsnum: number;
  optionsIDs: (number | string)[];
  /** The options marked by the student. */
  option: (number | string)[];
  /** Images of the written answers. If an answer has several images, each is number `order` of `total`. */
  answers: { subjectiveID: number | string; answer: string; order: number; total: number }[];
  itemScore: number;
  /** Digits of the handwritten score, the last one tenths; null for an empty box. */
  numList?: (number | null)[];
  /** The score read from these digits, once they have been checked. */
  sScore?: number | string;
  /** Like `sScore`, but for a score written by a teacher. */
  tScore?: number | string;
}

/** Why a card could not be read. */
export const RecognitionFailure = {
  missingParameter: -1,
  parameter: 1,
  noImage: 2,
  noFrame: 3,
  noQrCode: 4,
  noCardNumber: 5,
  /** The request for the card's data failed. */
  network: 6,
  exception: 7,
  /** The card is newer than this recogniser. */
  outdated: 8,
  unknownCard: 10,
  classroomCard: 11,
  academyCard: 12,
} as const;
