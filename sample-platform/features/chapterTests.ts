/*
 * Serves a pupil's chapter tests: choosing a subject and a book, listing chapters with their
 * latest result, describing a test and repeating it. A test's id encodes its chapter and turn, so
 * the routes get from an id back to the chapter by arithmetic. `testOf` takes the number of
 * evaluations already done as the turn and hands `madeFor` the id and a function that supplies the
 * exercises. The chosen book is remembered per pupil and subject between requests.
 */
import type {
  bookVersions,
  chapterTests,
  finishedTotals,
  newTest,
  testSubjects,
  testSurvey,
} from '@/apps/dremo/chapterTests/api';
import { testRecord, testWith, waitsForScores } from '../school/academyTests';
import { learningOf, pointsFor } from '../school/learning';
import { listedPaper, PaperKind } from '../school/paperList';
import { exercisesIn, practise } from '../school/papers';
import { subjects, subjectsOfSchool, textbooks, type Chapter, type SubjectID, type Textbook } from '../school/subjects';
import type { Call, Reply, Routes } from '../types';
import { madeFor } from './paperList';

/** Returns the id of a chapter's test. Each repetition (`turn`) has its own id. */
const testID = (chapter: number, turn: number) => chapter * 100 + turn;
/**
 * Reverses `testID`: chapter 412 at turn 3 has id 41203, which leads back to 412. This holds for
 * turns from 0 to 99, since a turn of 100 would run into the next chapter's ids.
 */
const chapterOf = (examID: number) => Math.floor(examID / 100);

const bookWith = (chapter: number) => textbooks.find(({ chapters }) => chapters.some(({ id }) => id === chapter));

/**
 * Matches evaluations by chapter whatever their turn, so the length of the result is also the
 * number of the next turn.
 */
const takenIn = ({ school, asker }: Call, chapter: number) =>
  learningOf(school.learning, asker).evaluations.filter(({ paper }) => chapterOf(paper.id) === chapter);

/**
 * Turns count from 0. After two evaluations of chapter 412 the default is turn 2 and the id 41202,
 * and it stays so until another evaluation is recorded. The chapter needs at least one section,
 * because the title of the first one selects the exercises.
 */
function testOf(
  call: Call,
  { id, title, sections }: Chapter,
  { subject, gradeID }: Textbook,
  turn = takenIn(call, id).length,
) {
  return madeFor(
    call,
    testID(id, turn),
    `${title} 同步测试`,
    turn,
    () => practise(gradeID, subject, sections[0]!.title, turn, 5),
    subject,
  );
}

/**
 * Grades up to 6 give 1, 7 to 9 give 2 and higher ones 3. `booksOf` compares the result with the
 * school type in the request, so both must use the same numbers.
 */
const schoolTypeOf = (gradeID: number) => (gradeID <= 6 ? 1 : gradeID <= 9 ? 2 : 3);

/**
 * An unknown or missing school type finds no entry and gives an empty list.
 */
const subjectsFor = (schoolType: unknown) =>
  (subjectsOfSchool[Number(schoolType)] ?? []).map((subjectID) => ({ subjectID, subject: subjects[subjectID] }));

const booksOf = (subject: unknown, schoolType: unknown) =>
  textbooks.filter((book) => book.subject === Number(subject) && schoolTypeOf(book.gradeID) === Number(schoolType));

/**
 * Maps a subject id to the id of the chosen book. The asker is part of the key, so pupils do not
 * share their choices.
 */
const chosenBooks = ({ school, asker }: Call) =>
  school.feature(`testBooks-${asker}`, () => ({}) as Record<string, number>);

/** Routes for the tests on textbook chapters, which a pupil can repeat with new questions. */
export const routes: Routes = {
  'selvo/SyncEvaluation/getSyncEvalSurvey': {
    for: 'pupil',
    // Leaves out subjects without a book for this school type, as a length of 0 is falsy.
    answer: ({ params }): Reply<typeof testSubjects> => ({
      data: {
        subjects: subjectsFor(params.schType).filter(({ subjectID }) => booksOf(subjectID, params.schType).length),
      },
    }),
  },

  'selvo/evaluation/getAnswerExamSubjectFinishTotal': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof finishedTotals> {
      // Counts papers whose `state` is falsy. A paper that `listedPaper` does not find has an
      // undefined kind, which differs from `printed`, so it is counted too.
      const done = learningOf(school.learning, asker).papers.filter(
        ({ paper, state }) => !state && listedPaper(paper.id)?.kind !== PaperKind.printed,
      );
      return {
        data: {
          list: subjectsFor(params.schoolTypeID).map((one) => ({
            ...one,
            total: done.filter(({ paper }) => paper.subject === one.subjectID).length,
          })),
        },
      };
    },
  },

  'selvo/SyncEvaluation/getSyncTags': {
    for: 'pupil',
    answer(call): Reply<typeof chapterTests> {
      const { subjectID, schType, textbookID } = call.params;
      const books = booksOf(subjectID, schType);
      // The book in the request wins over the remembered one.
      const wanted = Number(textbookID ?? chosenBooks(call)[subjectID]);
      // Falls back to the first book if nothing was chosen or the chosen id does not fit this
      // subject and school type.
      const book = books.find(({ id }) => id === wanted) ?? books[0];
      const subject = subjects[Number(subjectID) as SubjectID];
      if (!book) return { data: { subject, list: [] } };
      return {
        data: {
          subject,
          versionName: '人教版',
          textbookName: book.title,
          list: book.chapters.map((chapter) => {
            // Takes the first evaluation as the latest, so this relies on `evaluations` being
            // ordered with the newest first. A chapter with one shows that paper's id and score; a
            // chapter without gets the id of its test at turn 0.
            const [last] = takenIn(call, chapter.id);
            return {
              tagID: chapter.id,
              name: chapter.title,
              examID: last?.paper.id ?? testOf(call, chapter, book).id,
              status: Number(Boolean(last)),
              ...(last && {
                aeid: last.aeid,
                score: pointsFor(last.scoreRate, last.paper),
                needToSelf: Number(waitsForScores(testRecord({ child: call.asker, test: last }))),
              }),
            };
          }),
        },
      };
    },
  },

  'selvo/SyncEvaluation/getEvalTextbooks': {
    for: 'pupil',
    answer: ({ params }): Reply<typeof bookVersions> => ({
      data: {
        list: ['人教版', '浙教版'].map((versionName, index) => ({
          versionID: index + 1,
          versionName,
          textbooks: booksOf(params.subjectID, params.schType).map(({ id, title }) => ({ id, name: title, cover: '' })),
        })),
      },
    }),
  },

  'selvo/SyncEvaluation/saveSelBookHistory': {
    for: 'pupil',
    answer(call) {
      // Replaces an earlier choice for the same subject. `getSyncTags` reads it when a request
      // names no book.
      chosenBooks(call)[call.params.subjectID] = Number(call.params.textbookID);
      return {};
    },
  },

  'selvo/SyncEvaluation/reDone': {
    for: 'pupil',
    answer(call): Reply<typeof newTest> {
      const { tagID, aeid } = call.params;
      const last = testWith(call.school, Number(aeid))?.test;
      // The chapter comes from `tagID` or else from the paper of the earlier test. With neither,
      // the id is 0.
      const chapterID = tagID ? Number(tagID) : chapterOf(last?.paper.id ?? 0);
      const book = bookWith(chapterID);
      const chapter = book?.chapters.find(({ id }) => id === chapterID);
      // The finished evaluation has raised the default turn, so this yields a new id and new
      // questions.
      if (chapter) return { data: { examID: testOf(call, chapter, book!).id } };
      if (!last) return { status: 1, msg: '这份测试不能重做' };
      // A test outside the textbook chapters is repeated with its own exercises. Its new id comes
      // from the evaluation: 57 gives 570.
      return {
        data: {
          examID: madeFor(call, last.aeid * 10, last.paper.title, 0, () => exercisesIn(last.paper), last.paper.subject)
            .id,
        },
      };
    },
  },

  'selvo/SyncEvaluation/getExamSurvey': {
    for: 'pupil',
    answer(call): Reply<typeof testSurvey> {
      const examID = Number(call.params.examID);
      const book = bookWith(chapterOf(examID));
      const chapter = book?.chapters.find(({ id }) => id === chapterOf(examID));
      if (!chapter) return { status: 1, msg: '测试不存在' };
      // The remainder is the turn, 3 for 41203, so the survey describes the requested test and not
      // the pupil's next one.
      const test = testOf(call, chapter, book!, examID % 100);
      // The average is computed as 72% of the test's score, so 50 gives 36.
      return {
        data: {
          name: test.title,
          exerciseTotal: exercisesIn(test).length,
          score: test.score,
          doneTotal: 1286,
          avgScore: Math.round(test.score * 0.72),
          tags: chapter.sections.map(({ title }) => ({ name: title })),
        },
      };
    },
  },
};
