import { id, listOf, maybe, maybeId, number, shape, text, type Clean } from '@/core/requests';
import { handOver } from '@/core/storage';

const lesson = shape({ url: text, title: text });

const scannedTest = shape({
  examID: id,
  /** The child's answers, once there are some. */
  hasRecord: maybe(shape({ answerExamID: maybeId, status: number, needToSelf: number })),
});
export type ScannedTest = Clean<typeof scannedTest>;

/** What a content code stands for. Anything that is no video is a test. */
export const scannedContent = shape({
  rtype: number,
  course: shape({ current: maybe(lesson), list: listOf(shape({ weike: listOf(lesson) })) }),
  weike: maybe(lesson),
  courseCatalog: shape({ review: maybe(shape({ url: text, name: text })) }),
  diagnosis: maybe(scannedTest),
});
export type ScannedContent = Clean<typeof scannedContent>;

const videos: Record<number, (content: ScannedContent) => Clean<typeof lesson> | undefined> = {
  26: ({ weike }) => weike,
  27: ({ course }) => course.current ?? course.list[0]?.weike[0],
  47: ({ courseCatalog: { review } }) => review && { url: review.url, title: review.name },
};

export const isVideo = ({ rtype }: ScannedContent) => rtype in videos;
export const videoOf = (content: ScannedContent) => videos[content.rtype]?.(content);

const scannedPaper = 135;

/** Where a test opens in the course app: to be answered, to be scored by oneself, or its report. */
export function testTarget({ examID, hasRecord }: ScannedTest): [state: string, params: Record<string, unknown>] {
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (!answerExamID || status !== 1) return ['main.do', { examID, sceneID: scannedPaper, type: 'parent' }];
  return needToSelf === 1
    ? ['main.stuTestSelf', { aeid: answerExamID, view: 'answer' }]
    : ['main.scanReport', { answerExamID, type: 'parent' }];
}

/** The account behind a binding code, and what the platform says of it. */
export const bindingOffer = shape({ scanTip: text, userInfo: shape({ uid: id, name: text, account: text, portraits: text }) });

/** For the screen that asks whether to bind it. */
export const scannedAccount = handOver<Clean<typeof bindingOffer>>();
