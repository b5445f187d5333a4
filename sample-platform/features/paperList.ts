/*
 * Runs the pupil's papers on top of the learning state: a paper is found among the listed or
 * generated ones, `testFor` resumes or begins a test on it, `sheetOf` formats it with the saved
 * answers, and `save` merges in what the pupil sends. The tests live in the pupil's `papers` list,
 * newest first, an order that `latest` relies on. Submitted diagnoses and chapter tests move on to
 * lists of their own. After answers or scores change, `refresh` must run, because the lists show
 * the stored `scoreRate`.
 */
import type { diagnosisSheet } from '@/apps/pluvo/papers/paperOptions';
import type { paperRecord, receiptRecord } from '@/features/academy/answerSheet/paper';
import type { diagnosisPaper } from '@/apps/pluvo/course/api';
import type { scannedLesson } from '@/features/academy/liveCourse/api';
import type { scannedContent } from '@/kits/resources/scannedContent';
import type { years, paperList as paperListOfExampapers } from '@/features/academy/examPapers/api';
import { formatDate } from '@/core/text/time';
import { answeredInTest, answeredID, testRecord, testWith, waitsForScores } from '../school/academyTests';
import { rateOf, type ItemAnswer } from '../school/answers';
import { learningOf, ownTests, pointsFor, type Evaluation } from '../school/learning';
import { listedPaper, paperList, PaperKind } from '../school/paperList';
import { exercisesIn, practise, paper as paperOf, type Paper } from '../school/papers';
import type { School } from '../school/school';
import { subjects, type SubjectID } from '../school/subjects';
import { submissionOf, takeSubmission, type Submission } from '../school/submissions';
import { minute } from '../school/time';
import type { Call, Reply, Routes } from '../types';
import { answeredPractice, hasBought, notBought } from './practice';
import { recordedLesson } from './liveCourse';
import { exerciseDetail } from './questions';

/** The `sceneID` of papers in printed books, which are opened by scanning their QR codes. */
export const scanned = 135;
/**
 * With this `sceneID`, `save` derives the course part from the paper's id.
 */
const diagnosis = 134;
/**
 * With this `sceneID`, a submitted test moves from the pupil's papers to the evaluations.
 */
const chapterTest = 139;

/**
 * Sums up a test for the lists. The score stays 0 until the test is submitted, so a half-finished
 * one never shows points.
 */
const stateOf = (child: number, test: Evaluation) => {
  const record = testRecord({ child, test });
  const isDone = record.state === 'submitted';
  return {
    answerExamID: test.aeid,
    status: Number(isDone),
    needToSelf: Number(waitsForScores(record)),
    score: isDone ? pointsFor(test.scoreRate, test.paper) : 0,
  };
};

const papersOf = ({ school, asker }: Pick<Call, 'school' | 'asker'>) => learningOf(school.learning, asker).papers;
/**
 * Returns the first match, which is the newest test on the paper, since `testFor` puts new ones at
 * the front.
 */
const latest = (call: Pick<Call, 'school' | 'asker'>, examID: number) =>
  papersOf(call).find(({ paper }) => paper.id === examID);

/**
 * Picks printed papers by their kind in the list of papers, not by the scene in which they were
 * saved. The order is that of the stored list.
 */
export const scannedPapers = (school: School, asker: number) =>
  papersOf({ school, asker })
    .filter(({ paper }) => listedPaper(paper.id)?.kind === PaperKind.printed)
    .map((test) => ({
      ...stateOf(asker, test),
      examID: test.paper.id,
      name: test.title,
      create: formatDate(test.date, 'yyyy-MM-dd hh:mm:ss'),
      used: test.used,
    }));

/** Papers generated on demand, by id, such as the diagnosis of a course part or the practice of a knowledge point. */
const madePapers = (school: School) => school.feature('madePapers', () => ({}) as Record<number, Paper>);

/**
 * Builds a paper the first time its id is asked for and returns the stored one from then on,
 * ignoring the other arguments. An id must therefore always stand for the same paper, or saved
 * answers would meet other questions. `exercises` is a function so that nothing is generated when
 * the paper already exists.
 */
export const madeFor = (
  { school }: Pick<Call, 'school'>,
  id: number,
  title: string,
  turn: number,
  exercises = () => practise(10, 2, '', turn, 8),
  subject: SubjectID = 2,
) => (madePapers(school)[id] ??= paperOf(id, subject, title, exercises()));

/** Finds a paper among the generated ones and those of the pupil's own tests. */
const ownPaper = ({ school, asker }: Call, examID: number) =>
  madePapers(school)[examID] ??
  ownTests(learningOf(school.learning, asker)).find(({ paper }) => paper.id === examID)?.paper;

/**
 * A choice item repeats its chosen options for each of its questions, while a written one gives
 * the text at the question's place. Without an answer, the question has no `myAnswer` at all.
 */
function answeredItem(answer: ItemAnswer | undefined, isChoice: boolean, question: object, place: number) {
  return { ...question, ...(answer && { myAnswer: isChoice ? answer.options : answer.texts[place] }) };
}

/** Formats a paper for the answer sheet, including any saved answers. */
export function sheetOf(asker: number, paper: Paper, test?: Evaluation) {
  const record = test && testRecord({ child: asker, test });
  // Only a record in state 'saved' is filled in. After submission the sheet opens blank, with
  // `used` 0, ready for another try.
  const saved = record?.state === 'saved' ? record : undefined;
  return {
    id: paper.id,
    aeid: saved?.aeid,
    title: paper.title,
    used: saved?.used ?? 0,
    topic: paper.sections.map(({ title, score, exercises }) => ({
      title,
      score,
      exercises: exercises.map((exercise) => {
        // An exercise without saved answers gets an empty list, and with it an empty `aqid`.
        // Otherwise `aqid` is built from the test and the exercise's position in the whole paper,
        // not in its section.
        const answers = saved?.answers.filter((answer) => answer.exercise.id === exercise.id) ?? [];
        const { item, ...detail } = exerciseDetail(exercise);
        return {
          ...detail,
          contentID: 60_000 + exercise.id,
          aqid: answers.length && saved ? answeredID(test!, exercisesIn(paper).indexOf(exercise)) : '',
          item: item.map((one, index) => {
            // Answers are matched by item id, but the options on the next line by position. This
            // works as long as `exerciseDetail` keeps the items in the exercise's own order.
            const answer = answers.find((given) => given.item.id === one.exerciseItemID);
            const isChoice = exercise.items[index]!.options.length > 0;
            return {
              ...one,
              aexid: answer?.aexid ?? '',
              question: one.question.map((question, place) => answeredItem(answer, isChoice, question, place)),
            };
          }),
        };
      }),
    })),
  };
}

/**
 * Start of the ids for practice papers: tag 12345 gives 82345. The remainder keeps them below
 * 90,000, where the ids of the diagnoses begin.
 */
const practiceID = 80_000;

const pointPaper = (call: Pick<Call, 'school'>, tagID: number) =>
  madeFor(call, practiceID + (tagID % 10_000), '考点强化练习', tagID);

/**
 * Returns a pupil's finished practices of a knowledge point, the latest first. If `isSeed` is set
 * and the pupil has never practised it, first generates a finished one.
 */
export function pointPractices(call: Pick<Call, 'school' | 'asker'>, tagID: number, isSeed = false) {
  const paper = pointPaper(call, tagID);
  // Any test on this paper, even an unfinished one, prevents the seeding, so a pupil's own work is
  // never joined by a made-up result.
  if (isSeed && !latest(call, paper.id)) {
    const test = testFor(call, paper);
    // This has to come before `refresh`, which computes the rate from the test's record and so
    // needs the final state and number of wrong answers.
    Object.assign(test, { state: undefined, wrong: 1, used: 9 * minute });
    refresh(call.asker, test);
  }
  // Unfinished practices are left out, so without seeding the result can be empty.
  return papersOf(call).filter(
    (test) => test.paper.id === paper.id && testRecord({ child: call.asker, test }).state === 'submitted',
  );
}

/** Returns the pupil's unfinished test on this paper, or begins a new one. */
export function testFor(call: Pick<Call, 'school' | 'asker'>, paper: Paper, part?: number): Evaluation {
  const { school, asker } = call;
  const begun = latest(call, paper.id);
  // Resuming the saved test keeps its `aeid`, and with it the ids of the answers already given. A
  // submitted test is left alone and a new one begins.
  if (begun && testRecord({ child: asker, test: begun }).state === 'saved') return begun;
  const { assessments, evaluations, papers } = learningOf(school.learning, asker);
  // Takes one more than the highest id in all three lists, because `save` moves tests between them
  // and looking at `papers` alone could hand out an id twice. For pupil 12 with no higher id yet,
  // the floor of 1249 makes the first id 1250.
  const aeid = Math.max(asker * 100 + 49, ...[...papers, ...assessments, ...evaluations].map((one) => one.aeid)) + 1;
  const test: Evaluation = {
    aeid,
    title: paper.title,
    paper,
    date: Date.now(),
    used: 0,
    scoreRate: 0,
    wrong: 0,
    rank: 300,
    state: 'new',
    ...(part && { part }),
  };
  // New tests go to the front, as `latest` expects.
  papers.unshift(test);
  return test;
}

/**
 * Recomputes the stored rate from the test's record. Call it after every change to the answers or
 * their scores.
 */
export const refresh = (child: number, test: Evaluation) => {
  test.scoreRate = rateOf(testRecord({ child, test }));
};

/**
 * Stores a submission, whether it is final or only saved for later. The order matters: the record
 * takes the answers first, then the test copies its time and rate, and only then can a submitted
 * test move to another list.
 */
export function save(call: Call): Reply<typeof receiptRecord> {
  const { school, asker, params } = call;
  const sent = JSON.parse(params.data) as Submission & { sceneID?: number };
  const examID = Number(sent.exam.examID);
  const paper = listedPaper(examID)?.paper ?? ownPaper(call, examID);
  if (!paper) return { status: 1, msg: '试卷不存在' };
  // Undoes the sum that made the diagnosis paper's id: 90,003 gives part 3. Parts must stay below
  // 1000 for this to hold.
  const test = testFor(call, paper, Number(sent.sceneID) === diagnosis ? examID % 1000 : undefined);
  const record = testRecord({ child: asker, test });
  // Saving for later sends only the changed exercises, so merge them with the stored ones.
  const changed = sent.exam.exercises.filter(Boolean);
  // Keeps the stored exercises that were not sent again, so none appears twice. With 1, 2 and 3
  // stored and 2 sent, 1 and 3 are kept and the new 2 is added.
  const kept = submissionOf(record).exam.exercises.filter(
    ({ exerciseID }) => !changed.some((one) => Number(one.exerciseID) === exerciseID),
  );
  takeSubmission(record, { ...sent, exam: { ...sent.exam, exercises: [...kept, ...changed] } });
  Object.assign(test, { date: Date.now(), used: record.used });
  refresh(asker, test);
  // A submitted diagnosis leaves `papers`, so `latest` no longer finds it and the next visit
  // begins a new test. Until then it stays there to be resumed.
  if (test.part && record.state === 'submitted') {
    const own = learningOf(school.learning, asker);
    own.papers = own.papers.filter((one) => one !== test);
    own.assessments.push(test);
  }
  // A submitted chapter test moves in the same way, but to the front of the evaluations, whereas a
  // diagnosis goes to the end of the assessments.
  if (Number(sent.sceneID) === chapterTest && record.state === 'submitted') {
    const own = learningOf(school.learning, asker);
    own.papers = own.papers.filter((one) => one !== test);
    own.evaluations.unshift(test);
  }
  return { data: { aeid: test.aeid, answerExam: { id: test.aeid }, needToSelf: waitsForScores(record) } };
}

/**
 * Sets the pupil's own scores for written answers. A request without any scores changes nothing
 * and still succeeds.
 */
export function scoreAnswers({ school, asker, params }: Call): Reply {
  // `flat(2)` removes the wrapping array and one more level, so the scores may come as a plain
  // list or in groups.
  for (const { aexid, myscore } of [params.data?.appraise ?? []].flat(2)) {
    // An answer's id contains its test: 125003 divided by 100 and rounded down gives test 1250.
    const taken = testWith(school, Math.floor(Number(aexid) / 100));
    // A test of another pupil yields false here and is reported like an answer that doesn't exist.
    const answer = taken?.child === asker && testRecord(taken).answers.find((one) => one.aexid === Number(aexid));
    if (!answer) return { status: 1, msg: '没有找到这个答案' };
    answer.score = Number(myscore);
    // Refreshed inside the loop, since each score may belong to a different test.
    refresh(asker, taken.test);
  }
  return {};
}

/** Returns the scoring points (marking criteria) of a written question. Only exercises with an even id have any. */
const scoringPoints = (id: number, score: number) =>
  id % 2
    ? []
    : ['思路正确', '过程完整', '结论正确'].map((text, index) => ({
        id: index + 1,
        text,
        score: index < 2 ? Math.floor(score / 3) : score - 2 * Math.floor(score / 3),
        selected: 0,
      }));

/**
 * The first printed paper stands for the sample code, so the list must contain at least one.
 */
const printed = paperList.find(({ kind }) => kind === PaperKind.printed)!;

/** The content of the sample QR code `MAREVO-TEST`: a printed paper, with the pupil's latest answer to it. */
export function scannedTest(call: Call) {
  const test = latest(call, printed.paper.id);
  return { rtype: 7, diagnosis: { examID: printed.paper.id, hasRecord: test && stateOf(call.asker, test) } };
}

/**
 * Start of the ids for diagnosis papers; the course part is added to it, and `save` gets the part
 * back from the remainder.
 */
const diagnosisID = 90_000;

/** Routes for the papers that pupils take on the academy platform, from the list to the answers. */
export const routes: Routes = {
  'selvo/evaluation/getExamYearList': {
    for: 'pupil',
    // Papers whose `kind` is 0 or missing are left out, and each year is listed once.
    answer: (): Reply<typeof years> => ({
      data: { list: [...new Set(paperList.filter(({ kind }) => kind).map(({ year }) => year))] },
    }),
  },

  'selvo/evaluation/getExamListByType': {
    for: 'pupil',
    answer(call): Reply<typeof paperListOfExampapers> {
      const { examTypeID, year, areaID, subjectID, offset, limit } = call.params;
      // Year and area count as unset when they are missing, empty or '0', since `Number` then
      // gives 0 or NaN. The kind is required: without it no paper matches.
      const wanted = paperList.filter(
        (one) =>
          (!subjectID || one.paper.subject === Number(subjectID)) &&
          one.kind === Number(examTypeID) &&
          (!Number(year) || one.year === Number(year)) &&
          (!Number(areaID) || one.areaID === Number(areaID)),
      );
      // `offset` and `limit` must both be sent; without them `slice` receives NaN and the page is
      // empty. A paper never begun has an empty array as `hasRecord`, not undefined.
      return {
        hasPermission: Number(hasBought(call)),
        subject: subjectID && subjects[Number(subjectID) as SubjectID],
        data: {
          list: wanted
            .slice(Number(offset), Number(offset) + Number(limit))
            .map(({ paper, isFree, doneTotal, avgScore }) => {
              const test = latest(call, paper.id);
              return {
                id: paper.id,
                name: paper.title,
                doneTotal,
                avgScore,
                isFree: Number(isFree),
                hasRecord: test ? stateOf(call.asker, test) : [],
              };
            }),
        },
      };
    },
  },

  'selvo/evaluation/examDetail': {
    for: 'pupil',
    answer(call): Reply<typeof paperRecord> {
      const listed = listedPaper(call.params.examID);
      // Generated papers and those of the pupil's own tests are searched only if the id isn't
      // listed. They need no purchase.
      const personal = listed ? undefined : ownPaper(call, Number(call.params.examID));
      if (personal) return { data: sheetOf(call.asker, personal, latest(call, personal.id)) };
      if (!listed) return { status: 1, msg: '试卷不存在' };
      return listed.isFree || hasBought(call)
        ? { data: sheetOf(call.asker, listed.paper, latest(call, listed.paper.id)) }
        : notBought;
    },
  },

  'selvo/evaluation/getScheduleExam': {
    for: 'pupil',
    answer(call): Reply<typeof diagnosisPaper> & Reply<typeof diagnosisSheet> {
      const part = Number(call.params.taskScheduleID);
      // Part 3 gets paper 90,003, the same one for every pupil of this school, while the test on
      // it belongs to the pupil.
      const paper = madeFor(call, diagnosisID + part, '高考数学总复习 学情诊断', part);
      // Opening the diagnosis already begins its test, so the sheet can carry an `aeid` before
      // anything is saved. It is set after the spread because `sheetOf` leaves it undefined when
      // nothing is saved.
      const test = testFor(call, paper, part);
      return {
        data: {
          id: paper.id,
          title: paper.title,
          score: paper.score,
          downloadUrl: '{origin}/files/guide.docx',
          detail: { ...sheetOf(call.asker, paper, test), aeid: test.aeid },
        },
      };
    },
  },

  'selvo/evaluation/createTagExam': {
    for: 'pupil',
    answer(call): Reply {
      const paper = pointPaper(call, Number(call.params.tagID));
      // No test begins here; `save` does that later and finds the paper among the generated ones
      // by the `examID` returned.
      const { id: examID, ...data } = sheetOf(call.asker, paper, latest(call, paper.id));
      return { examID, data };
    },
  },

  'selvo/evaluation/saveAnswerExam': { for: 'pupil', answer: save },
  'selvo/evaluation/selfAppraises': { for: 'pupil', answer: scoreAnswers },

  'selvo/evaluation/detail': {
    for: 'account',
    answer({ school, params }) {
      const answered = answeredInTest(school, params.aqid);
      // An id that belongs to no test is looked up among the answered practices instead.
      if (!answered) return { data: answeredPractice(school, params.aqid) };
      const { item, ...exercise } = exerciseDetail(answered.exercise);
      return {
        data: {
          ...exercise,
          contentID: 60_000 + exercise.id,
          item: item.map((one, index) => {
            const answer = answered.answers.find((given) => given.item.id === one.exerciseItemID);
            const isChoice = answered.exercise.items[index]!.options.length > 0;
            // A choice item reports its score as `myscore` and a written one as `self`. Only the
            // first question of a written item gets scoring points: a score of 11 splits into 3, 3
            // and 5.
            return {
              ...one,
              answerExerciseID: answer?.aexid,
              ...(isChoice ? { myscore: answer?.score } : { self: answer?.score }),
              question: one.question.map((question, questionIndex) => ({
                ...answeredItem(answer, isChoice, question, questionIndex),
                points: questionIndex || isChoice ? [] : scoringPoints(answered.exercise.id, one.score),
              })),
            };
          }),
        },
      };
    },
  },
  'selvo/evaluation/getExercise': {
    for: 'account',
    answer({ school, params }) {
      // The exercise is searched within its paper, listed or generated, so both ids are needed. If
      // either is unknown, `data` is undefined.
      const paper = listedPaper(params.examID)?.paper ?? madePapers(school)[params.examID];
      const exercise = paper && exercisesIn(paper).find(({ id }) => id === Number(params.eid));
      return { data: exercise && exerciseDetail(exercise) };
    },
  },

  'selvo/evaluation/deleteScanAnswerExam': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const own = learningOf(school.learning, asker);
      // Removes the test for good, together with its place in `latest`. An unknown id leaves the
      // list as it was and still succeeds.
      own.papers = own.papers.filter(({ aeid }) => aeid !== Number(params.answerExamID));
      return {};
    },
  },

  // Looks up a scanned QR code from the course's printed books.
  'selvo/scan/examTraining': {
    for: 'pupil',
    answer(call): Reply<typeof scannedContent> & Reply<typeof scannedLesson> {
      const code = decodeURI(call.params.code);
      const url = `${call.origin}/files/lesson.mp4`;
      if (code === 'MAREVO-LESSON') return { data: { rtype: 26, weike: { url, title: '二次函数的图象' } } };
      if (code === 'MAREVO-COURSE')
        return { data: { rtype: 27, course: { list: [{ weike: [{ url, title: '第一课：认识函数' }] }] } } };
      if (code === 'MAREVO-RECORDING') return { data: { rtype: 47, courseCatalog: recordedLesson(call.school) } };
      if (code !== 'MAREVO-TEST') return { status: 1, msg: '无法识别的二维码' };
      // Unlike the fixed samples above, this reply depends on the pupil, whose latest result on
      // the paper it includes.
      return { data: scannedTest(call) };
    },
  },
};
