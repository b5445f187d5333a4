/*
 * Answers the routes with which pupils open a paper, save drafts, hand in and mark their own work,
 * along with offline tasks and redone wrong questions. For a paper, the request is first tied to a
 * sitting or an answer record, and `takeSubmission` then receives the answers for that record.
 * Drafts lie beside the records, keyed by `aeid`: saving writes one, handing in deletes it, and
 * reopening prefers it to the record. Redone wrong questions have no such record and are
 * recognised by negative ids.
 */
import type { submitted } from '@/features/school/similarPractice/similarRun';
import type { sentSheet } from '@/apps/svapp/photoMarking/api';
import type { receipt as pupilsReceipt } from '@/apps/zor/pupils/schoolwork/handIn';
import type { receiptRecord } from '@/features/school/answerSheet/classroomPaper';
import type { createdRecord, paperRecord } from '@/features/school/answerSheet/loadSheet';
import type { storedRecord } from '@/features/school/answerSheet/recordState';
import type { answerRecord } from '@/features/school/sheetScan/storeSheet';
import type { submitHosts } from '@/features/school/answerSheet/submitHosts';
import type { recordStatus } from '@/features/school/answerSheet/useAnswerSheet';
import { answerWith, recordOf, recordWith } from '../school/answers';
import { classesOf } from '../school/classes';
import type { Exercise } from '../school/exercises';
import { progressOf } from '../school/homework';
import { numbersOf, typeNames } from '../school/papers';
import { takeSheet } from '../school/printedPapers';
import type { School } from '../school/school';
import { submissionOf, takeSubmission, type Submission } from '../school/submissions';
import type { Call, Reply, Routes } from '../types';

/** Formats an exercise for answering, without its right answers. */
export const questionOf = (
  { id, type, text, items }: Exercise,
  { exerNo, hideExerNo, itemNo }: { exerNo: string; hideExerNo: number; itemNo: (index: number) => string },
) => ({
  id,
  type,
  text,
  exerNo,
  hideExerNo,
  aliasname: typeNames[type],
  item: items.map((item, index) => ({
    exerciseItemID: item.id,
    type: item.type,
    text: item.text,
    exerNo: itemNo(index),
    options: item.options.map(({ id: optionID, text: option }) => ({ id: optionID, text: option })),
    question: item.options.length
      ? [{ id: item.id * 10 }]
      : item.questions.map(({ id: questionID }) => ({ id: questionID })),
  })),
});

/** Finds the sitting in which a child answers a paper. */
const sittingOf = (school: School, uid: number, { examID, sceneID, examinationRecordID }: Record<string, any>) =>
  [...school.sittings.values()].find(
    ({ id, scene, paper, classID }) =>
      paper.id === Number(examID) &&
      scene === Number(sceneID) &&
      (!Number(examinationRecordID) || id === Number(examinationRecordID)) &&
      classesOf(uid).some((one) => one.id === classID),
  );

/**
 * Callers change this object directly. It is keyed by `aeid`, and the string from a request finds
 * the same entry as the record's number, because object keys are strings.
 */
const savedAnswers = (school: School) =>
  school.feature('savedAnswers', () => ({ byRecord: {} as Record<number, Submission> })).byRecord;

/**
 * True for the id of an answer that was given while practising a wrong question. Such an
 * answer belongs to no paper, so its id is the negated exercise id.
 */
export const isRedone = (id: unknown) => Number(id) < 0;

/** Finds the record for a submission. If the app sent no `answerExamID`, finds the sitting and uses the pupil's record of it. */
function recordFor(
  school: School,
  uid: number,
  { exam, assignmentItemID, scanExamID, examinationRecordID, classID }: Submission,
) {
  // A given `answerExamID` settles the matter: if it matches no record, the sitting is not tried.
  if (exam.answerExamID) return recordWith(school, Number(exam.answerExamID));
  // Tries a homework item, then a class test, then the sitting's own id. An omitted id becomes
  // NaN, which equals no id, so the search goes on to the next source. A class test can also match
  // by class and paper together.
  const sitting =
    school.homework.flatMap(({ items }) => items).find(({ id }) => id === Number(assignmentItemID))?.sitting ??
    school.classTests.find(
      ({ id, sitting }) =>
        id === Number(scanExamID) || (sitting.classID === Number(classID) && sitting.paper.id === Number(exam.examID)),
    )?.sitting ??
    school.sittings.get(Number(examinationRecordID));
  return sitting && recordOf(school, sitting, uid);
}

/**
 * Serves both `submitExam2` routes. The order matters: the record is found first, then a repeated
 * submission may be refused, and the answers are taken over before the draft is deleted.
 */
function handIn({
  school,
  asker,
  person,
  params,
  server,
}: Call): Reply<typeof receiptRecord> & Reply<typeof pupilsReceipt> & Reply<typeof sentSheet> {
  // Photographed sheets of academy papers arrive as form fields, not as a JSON string.
  if (typeof params.data !== 'string') {
    // `asker` is the classroom uid on these routes, while `takeSheet` is given the child's own
    // `uid`, so the child is looked up first.
    return takeSheet(
      { school, asker: school.children.find(({ classroom }) => classroom?.uid === asker)!.uid },
      params.data,
    );
  }
  const submission: Submission = JSON.parse(params.data);
  // A teacher submits scanned papers for a pupil, who is named in the submission.
  const uid = person === 'teacher' ? Number(submission.uid) : asker;
  const record = recordFor(school, uid, submission);
  if (!record) return { status: 1, msg: '找不到作答记录' };
  // Only in scene 5 is a second submission refused, with status 72; in other scenes it goes on to
  // `takeSubmission` again. The comparison is strict, so `sceneID` must be a number in the JSON.
  if (submission.sceneID === 5 && record.state === 'submitted') return { status: 72, msg: '已交卷' };
  takeSubmission(record, submission, { keepsOthers: server === 'teaching' });
  // `submitExam/getRecentAnswer` looks for a draft first, so a draft left here would still be
  // returned after the paper was handed in.
  delete savedAnswers(school)[record.aeid];
  return {
    data: { aeid: record.aeid, openAnswerType: Number(Boolean(record.sitting.isWithheld)), classOpenAnswerStatus: 0 },
  };
}

/** Routes for answering papers, offline tasks and wrong questions. */
export const routes: Routes = {
  'dsapi2/exam/getExam': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof paperRecord> {
      const sitting = sittingOf(school, asker, params);
      // Replies without `data` when no sitting fits, whereas `teachingV3/class/getOrCreateAeid`
      // reports status 1 for the same case.
      if (!sitting) return {};
      const { paper } = sitting;
      // Entries are looked up by the exercise object itself, so the sections must be read from
      // this same paper and not from a copy. `spend` below is in seconds: 90 minutes become 5400.
      const numbers = numbersOf(paper);
      return {
        ticker: { submitInterval: 600 },
        data: {
          eid: paper.id,
          title: paper.title,
          subheading: paper.subheading,
          notice: paper.notice,
          score: paper.score,
          spend: paper.minutes * 60,
          topic: paper.sections.map(({ title, score, exercises }) => ({
            title,
            score,
            exercises: exercises.map((exercise) => questionOf(exercise, numbers.get(exercise)!)),
          })),
        },
      };
    },
  },

  'teachingV3/class/getOrCreateAeid': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof createdRecord> & Reply<typeof answerRecord> {
      const sitting = sittingOf(school, asker, params);
      return sitting ? { data: { aeid: recordOf(school, sitting, asker).aeid } } : { status: 1, msg: '找不到这份试卷' };
    },
  },

  'submitExam/getRecentAnswer': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, params }) {
      const record = recordWith(school, Number(params.aeid));
      // The draft wins. Without one, the answers are rebuilt from a record in state `saved`; a
      // submitted or unknown record then gives null.
      return { data: savedAnswers(school)[params.aeid] ?? (record?.state === 'saved' ? submissionOf(record) : null) };
    },
  },

  'submitExam/saveAnswer': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, params }): Reply<typeof receiptRecord> {
      const content: Submission = JSON.parse(params.data.content);
      const record = recordWith(school, Number(params.data.aeid));
      if (!record) return { status: 1, msg: '找不到作答记录' };
      savedAnswers(school)[record.aeid] = content;
      // A save that arrives after the paper was handed in still replaces the draft, but the
      // submitted record is left alone.
      if (record.state !== 'submitted') takeSubmission(record, content);
      return {};
    },
  },

  'submitExam/getHost': {
    on: 'classroom',
    for: 'pupil',
    answer: (): Reply<typeof submitHosts> => ({ data: { submitInterval: 300 } }),
  },

  'dsapi/sjob/submitExam2': { on: 'classroom', for: ['pupil', 'teacher'], answer: handIn },
  'evaluation/stuScanExam/submitExam2': { on: 'classroom', for: 'pupil', answer: handIn },

  'dsapi/exam/hasSave': {
    on: 'classroom',
    for: 'pupil',
    // An unknown record compares as undefined and gives 0, the same as one that is not yet
    // submitted.
    answer: ({ school, params }): Reply<typeof storedRecord> => ({
      data: { result: Number(recordWith(school, Number(params.aeid))?.state === 'submitted') },
    }),
  },

  'tms/exam/getRecordStatus': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, params }): Reply<typeof recordStatus> {
      const sitting = school.sittings.get(Number(params.examinationRecordID));
      // The status becomes 2 once the sitting's due time has passed. An unknown sitting gives 1,
      // like one that is still open.
      return { data: { submitStatus: sitting && sitting.due < Date.now() ? 2 : 1 } };
    },
  },

  'teachingV3/stuhomework/selfAppraise': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, params }) {
      // Reads just the first entry of the first group.
      const [[{ aexid, score }]] = params.appraise;
      // A redone question has a negative id, such as -412 from `dsapi/study/submitWrong`, and no
      // stored answer to mark, so the score is accepted without being kept.
      if (isRedone(aexid)) return {};
      const found = answerWith(school, Number(aexid));
      if (!found) return { status: 1, msg: '找不到这道题的作答' };
      found.answer.score = Number(score);
      return {};
    },
  },

  'teachingV3/stuhomework/submitTaskItem': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, asker, params }) {
      const itemID = Number(params.data.itemID);
      const homework = school.homework.find(({ items }) => items.some(({ id }) => id === itemID));
      if (!homework) return { status: 1, msg: '作业不存在或已被删除' };
      // Changes the pupil's progress in place. The answer is parsed before `Object.assign` runs,
      // so invalid JSON throws and leaves the item as it was.
      Object.assign(progressOf(school, homework, asker).items[itemID]!, {
        isDone: true,
        submitted: Date.now(),
        answer: JSON.parse(params.data.answer),
      });
      return {};
    },
  },

  'dsapi/study/submitWrong': {
    on: 'classroom',
    for: 'pupil',
    answer({ school, params }): Reply<typeof submitted> {
      const { exam, wrongID } = params.data;
      const [exercise] = exam.exercises;
      const review = school.reviews.get(Number(wrongID));
      // Keyed by exercise, so another try replaces the last one. With an unknown `wrongID` nothing
      // is kept, yet the reply is the same.
      if (review) review.redone[exercise.exerciseID] = exercise;
      // Exercise 412 comes back as -412; the minus sign is what `isRedone` tests when the pupil
      // marks the answer.
      return { data: [{ aqid: -Number(exercise.exerciseID), type: true }] };
    },
  },
};
