/** One answer card as the recogniser has read it. */
export interface ScannedCard {
  cardInfo: {
    /** The paper. */
    eid: number | string;
    cardnum: number | string;
    /** Which of the paper's cards this is, and how many there are. */
    currentPage: number;
    pageCount: number;
    exerciseCount: number;
    exerciseTotal: number;
    /** In pixels; wider than high: a card on A3. */
    width: number;
    height: number;
    /** 1: the card has boxes for handwritten scores. */
    grade?: number;
    examTitle: string;
    /** On the academy platform's cards: the study task that they answer. */
    extra?: { type: number; value: number | string };
  };
  exam: { exercises: ScannedExercise[] };
  /** "0" or empty: none was filled in. */
  studentID: string;
  /** The photo's file address. */
  cardPath: string;
  /** The recogniser's version, sent along with the card. */
  versionNO: number;
  pixel: number;
  /** The photo shows glare. */
  isReflect: boolean;
  /** Pictures of the handwritten numbers, to make the recogniser better. */
  imageList?: unknown[];
  /** A handwritten score was higher than full marks. */
  numberFeedback?: boolean;
}

export interface ScannedExercise {
  exerciseID: number | string;
  num: string;
  type: number;
  /** In the whole paper; more than `items` holds: the card carries a part of them. */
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
  /** Pictures of the written answers; `order` of `total` where one answer has several. */
  answers: { subjectiveID: number | string; answer: string; order: number; total: number }[];
  itemScore: number;
  /** Digits of the handwritten score, the last one tenths; null for an empty box. */
  numList?: (number | null)[];
  /** The score read from these digits, once they have been checked. */
  sScore?: number | string;
  /** The same where a teacher has written it. */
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
  /** The platform could not be asked about the card. */
  network: 6,
  exception: 7,
  /** The card is newer than this recogniser. */
  outdated: 8,
  unknownCard: 10,
  classroomCard: 11,
  academyCard: 12,
} as const;
