export interface Lesson {
  url: string;
  title: string;
}

/** What a content code stands for. Anything that is no video is a test. */
export interface ScannedContent {
  rtype: number;
  course?: { current?: Lesson; list?: { weike?: Lesson[] }[] };
  weike?: Lesson;
  courseCatalog?: { review?: { url: string; name: string } };
  diagnosis?: ScannedTest;
}

export interface ScannedTest {
  examID: string | number;
  /** The child's answers, once there are some. */
  hasRecord?: { answerExamID?: string | number; status?: number; needToSelf?: number };
}

const videos: Record<number, (content: ScannedContent) => Lesson | undefined> = {
  26: ({ weike }) => weike,
  27: ({ course }) => course?.current ?? course?.list?.[0]?.weike?.[0],
  47: ({ courseCatalog: { review } = {} }) => review && { url: review.url, title: review.name },
};

export const isVideo = ({ rtype }: ScannedContent) => rtype in videos;
export const videoOf = (content: ScannedContent) => videos[content.rtype]?.(content);

const scannedPaper = 135;

/** Where a test opens: to be answered, to be scored by oneself, or its report. */
export function testTarget({ examID, hasRecord }: ScannedTest): [state: string, params: Record<string, unknown>] {
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (!answerExamID || Number(status) !== 1) return ['main.do', { examID, sceneID: scannedPaper, type: 'parent' }];
  return Number(needToSelf) === 1
    ? ['main.stuTestSelf', { aeid: answerExamID, view: 'answer' }]
    : ['main.scanReport', { answerExamID, type: 'parent' }];
}
