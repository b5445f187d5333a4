import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

const ask = (route: string, params: Record<string, unknown>) => requestSV.jsonp(`SyncEvaluation/${route}`, params);

export const testSubjects = shape({ subjects: listOf(shape({ subjectID: id, subject: text })) });
export const getSubjects = async (schType?: ID) =>
  dataOf(testSubjects, await ask('getSyncEvalSurvey', { schType })).subjects;

export const finishedTotals = shape({ list: listOf(shape({ subjectID: id, subject: text, total: maybeNumber })) });
export const getFinishedTotals = async (schoolTypeID?: ID) =>
  dataOf(finishedTotals, await requestSV.jsonp('evaluation/getAnswerExamSubjectFinishTotal', { schoolTypeID })).list;

export const chapterTests = shape({
  subject: maybeText,
  versionName: maybeText,
  textbookName: maybeText,
  list: listOf(
    shape({
      tagID: id,
      name: text,
      examID: maybeId,
      /** Whether the pupil has taken the test. */
      status: flag,
      aeid: maybeId,
      score: maybeNumber,
      needToSelf: flag,
    }),
  ),
});
export type ChapterTest = Clean<typeof chapterTests>['list'][number];

/** Returns a textbook's chapter tests. Without a textbook, the server uses the last chosen one. */
export const getChapterTests = async (wanted: { subjectID?: ID; schType?: ID; versionID?: ID; textbookID?: ID }) =>
  dataOf(chapterTests, await ask('getSyncTags', wanted));

export const bookVersions = shape({
  list: listOf(shape({ versionID: id, versionName: text, textbooks: listOf(shape({ id, name: text, cover: text })) })),
});
export type BookVersion = Clean<typeof bookVersions>['list'][number];
export const getBookVersions = async (subjectID?: ID, schType?: ID) =>
  dataOf(bookVersions, await ask('getEvalTextbooks', { subjectID, schType })).list;

export const saveBook = (book: { subjectID?: ID; versionID: ID; textbookID: ID }) => ask('saveSelBookHistory', book);

export const newTest = shape({ examID: id });

/**
 * Creates a new test for a chapter and resolves with its `examID`. The chapter is
 * given directly (`tagID`) or by an earlier attempt (`aeid`).
 */
export const repeatTest = async (last: { aeid?: ID } | { tagID?: ID }) =>
  dataOf(newTest, await ask('reDone', last)).examID;

export const testSurvey = maybe(
  shape({
    name: text,
    exerciseTotal: maybeNumber,
    score: maybeNumber,
    doneTotal: maybeNumber,
    avgScore: maybeNumber,
    tags: listOf(shape({ name: text })),
  }),
);
export type TestSurvey = NonNullable<Clean<typeof testSurvey>>;
export const getSurvey = async (examID?: ID) => dataOf(testSurvey, await ask('getExamSurvey', { examID }));
