import { id, listOf, maybe, maybeId, number, shape, text, type Clean } from '@/core/requests';

const lesson = shape({ url: text, title: text });

const scannedTest = shape({
  examID: id,
  /** The pupil's answer record, if there is one. */
  hasRecord: maybe(shape({ answerExamID: maybeId, status: number, needToSelf: number })),
});
export type ScannedTest = Clean<typeof scannedTest>;

/** The content that a scanned QR code refers to. `rtype` gives its kind: a video if it is a key of `videos`, otherwise a test. */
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
