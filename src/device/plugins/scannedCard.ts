/** One scanned page of a printed answer sheet (a card), as read by the native recogniser. */
export interface ScannedCard {
  cardInfo: {
    /** Id of the paper. */
    eid: number | string;
    cardnum: number | string;
    /** This card's page number within the answer sheet. */
    currentPage: number;
    pageCount: number;
    exerciseCount: number;
    exerciseTotal: number;
    /** The card's width in pixels. A card that is wider than it is high is an A3 page. */
    width: number;
    height: number;
    /** 1 if the card has boxes for handwritten scores. */
    grade?: number;
    examTitle: string;
    /** The study task that the card belongs to. Only cards of the academy platform have it. */
    extra?: { type: number; value: number | string };
  };
  exam: { exercises: ScannedExercise[] };
  /** The student number that is filled in on the card. "0" or empty if it was left blank. */
  studentID: string;
  /** File URL of the photo. */
  cardPath: string;
  /** The recogniser's version. It is uploaded with the card. */
  versionNO: number;
  pixel: number;
  /** True if the photo shows glare. */
  isReflect: boolean;
  /** Images of the handwritten numbers, collected to improve the recogniser. */
  imageList?: unknown[];
  /** True if a handwritten score was higher than full marks. */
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
  /**
   * Images of the handwritten answers. An answer may span several images: `total` is
   * their number, and `order` is this image's position among them.
   */
  answers: { subjectiveID: number | string; answer: string; order: number; total: number }[];
  itemScore: number;
  /** Digits of the handwritten score, one per box. The last digit is the tenths. An empty box is null. */
  numList?: (number | null)[];
  /** The score in `numList`, if the pupil wrote it. Set once the digits have been validated. */
  sScore?: number | string;
  /** The score in `numList`, if a teacher wrote it. Set once the digits have been validated. */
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
