/*
 * Serves a pupil's homework, from lists and details to finishing and signing, together with the
 * message board where pupils, parents and teachers discuss it. The homework itself is shared,
 * while `progressOf` gives the state of one pupil, which the handlers change in place so that
 * later lists and details show it. The board lives in one school record that holds the questions,
 * their nested answers and the last id given out. `writerOf` decides under which identity a caller
 * posts and marks questions, so the same caller is recognised again.
 */
import type { homeworkDetail } from '@/features/school/homework/detail';
import type { classHomework, termHomework } from '@/features/school/homework/lists';
import type { questionList, createdQuestion, createdAnswer } from '@/features/school/homework/questions';
import type { subjectsOfChild } from '@/apps/zor/pupils/schoolwork/homework';
import { classroomRoute, schoolRoute } from '../classroomRoute';
import { page } from '../page';
import { parentAsking } from '../school/accounts';
import { recordOf, scoreOfRecord } from '../school/answers';
import {
  homeworkOf,
  isItemDone,
  ItemKind,
  progressOf,
  unfinishedHomework,
  type Homework,
  type HomeworkItem,
  type PupilHomework,
} from '../school/homework';
import { portraitOf, teachers } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import { at } from '../school/time';
import type { Call, Reply, Routes } from '../types';

/**
 * Maps the `kind` of a homework to the `sceneType` in the term list, so a new kind needs an entry
 * here.
 */
const scenes = { preview: 1, afterClass: 2, online: 0 };
const wordGrades = 1;

/**
 * Builds the reply for one homework item from the shared item, the pupil's progress and, for a
 * paper, the pupil's answer record. Fields that apply to one sort of item are spread in
 * conditionally; spreading false or undefined adds nothing, so other items don't get those keys.
 */
function itemOf(school: School, homework: Homework, item: HomeworkItem, uid: number) {
  const {
    id,
    kind,
    title,
    url,
    thumb,
    size,
    text,
    sitting,
    answerSheet,
    isSubmittedOnce,
    isShared,
    task,
    wantsAnswer,
    group,
  } = item;
  const progress = progressOf(school, homework, uid).items[id];
  // Stays undefined for an item without a sitting, which leaves out the whole block of exam fields
  // below.
  const record = sitting && recordOf(school, sitting, uid);
  const isDone = isItemDone(school, homework, item, uid);
  // A finished paper is sent with `aeid` and `score`, a saved one with `doingAeid`, and one in any
  // other state with neither. An explicit `group` wins over the type derived from the homework's
  // kind, even if it is 0. A task's answer and comment are sent as JSON text, and stay undefined
  // until they exist.
  return {
    assignmentItemID: id,
    resourceType: kind,
    type: group ?? (homework.kind === 'preview' ? 1 : 2),
    title,
    contentID: id,
    url,
    thumb,
    size,
    desc: text,
    status: Number(isDone),
    ...(kind === ItemKind.lecture && { duration: 12 }),
    ...(record && {
      examID: record.sitting.paper.id,
      ...(isDone
        ? { aeid: record.aeid, score: scoreOfRecord(record) }
        : record.state === 'saved' && { doingAeid: record.aeid }),
      openAnswerType: Number(Boolean(sitting.isWithheld)),
      classOpenAnswerStatus: 0,
      isOpenEachLook: Number(Boolean(isShared)),
      isSubmitOnce: Number(Boolean(isSubmittedOnce)),
      examCard: answerSheet ? { url: answerSheet } : null,
    }),
    ...(kind === ItemKind.task && {
      submitType: Number(Boolean(wantsAnswer)),
      itemAttrs: task,
      scoreType: wordGrades,
      score: progress?.grade,
      answer: progress?.answer && JSON.stringify(progress.answer),
      answerComment: progress?.comment && JSON.stringify(progress.comment),
      submitTime: progress?.submitted,
      appraiseTime: progress?.marked,
    }),
  };
}

/**
 * A missing or malformed id becomes NaN, which equals nothing, so callers get undefined and must
 * handle it.
 */
const homeworkWith = (school: School, id: unknown) => school.homework.find((one) => one.id === Number(id));

interface Post {
  id: number;
  uid: number;
  uname: string;
  portrait?: string;
}

/**
 * A question as the board stores it. `homework` holds the id of the homework, and `seconds` is
 * turned into a count and a flag before a question is sent.
 */
interface Question extends Post {
  homework: number;
  isParents: boolean;
  question: string;
  date: number;
  /** Uids of the users who have marked that they have the same question. */
  seconds: number[];
  /**
   * Answers are posts with ids of their own, which lets `delAnswer` find one without knowing its
   * question.
   */
  answer: (Post & { answer: string })[];
}

/** Returns the caller as the author of a post: a teacher, a parent or a pupil. */
function writerOf(call: Call): Omit<Post, 'id'> {
  const { school, asker: uid } = call;
  // Teachers must be ruled out first: the lookup below expects a child with this classroom uid and
  // throws if there is none.
  const teacher = teachers.find((one) => one.uid === uid);
  if (teacher) return { uid, uname: teacher.name, portrait: portraitOf(uid) };
  const { name } = school.children.find(({ classroom }) => classroom?.uid === uid)!;
  const parent = parentAsking(call);
  // Parents share the child's session uid, so an offset on their own uid sets them apart: parent
  // 12 posts as 70012. The parent's own name is used in a parent session; otherwise the name is
  // formed from the child's.
  return parent
    ? { uid: 70_000 + parent.uid, uname: call.person === 'parent' ? parent.name : `${name}家长` }
    : { uid, uname: name };
}

/**
 * Builds the questions a new board starts with. It is a function, so each board gets its own
 * arrays and changes to one don't reach another.
 */
const firstQuestions = (): Question[] => {
  const teacher = { uid: 3002, uname: '李老师', portrait: '{origin}/portraits/3002.svg' };
  // Parents in these samples get the pupil's uid plus 80,000, so 53004 becomes 133004. Answer ids
  // are ten times the question's id plus the index, so the first answer to question 2 is 20.
  const asked = (id: number, uid: number, question: string, seconds: number[], answers: string[] = []): Question => {
    const pupil = pupilWith(uid)!;
    return {
      id,
      homework: 501,
      isParents: true,
      uid: 80_000 + uid,
      uname: `${pupil.name}家长`,
      portrait: pupil.portrait,
      question,
      date: at(-1, '20:10'),
      seconds,
      answer: answers.map((answer, index) => ({ id: id * 10 + index, ...teacher, answer })),
    };
  };
  return [
    asked(1, 53004, '最后一题的图看不清楚，可以再发一张吗？', [52001, 53002]),
    asked(2, 53011, '练习可以写在本子上拍照上传吗？', [53004, 53006, 53007], ['可以的，请拍清楚，一页一张。']),
  ];
};

/** The `type` with which a teacher requests the parents' questions instead of the pupils'. */
const ofParents = 5;

/**
 * Questions and answers draw their ids from one counter. It starts at 100, so new posts begin at
 * 101, clear of the sample ids 1, 2 and 20. Handlers fetch the board anew because deleting a
 * question replaces its array.
 */
const board = (school: School) =>
  school.feature('homeworkQuestions', () => ({ questions: firstQuestions(), lastID: 100 }));
const questionWith = (school: School, id: unknown) => board(school).questions.find((one) => one.id === Number(id));

/**
 * Creates the handler that sets or withdraws a caller's mark for having the same question.
 */
const also = (isAlso: boolean) =>
  schoolRoute((_uid, call) => {
    const question = questionWith(call.school, call.params.questionID);
    const { uid } = writerOf(call);
    if (!question) return gone;
    // The caller is removed before being added, so marking twice counts once: with 52001 and 53002
    // present, another mark by 53002 still leaves two. Withdrawing an absent mark changes nothing.
    question.seconds = question.seconds.filter((one) => one !== uid).concat(isAlso ? uid : []);
    return {};
  });

/**
 * Declared after `also`, which works because the handler reads it when a request arrives, not
 * while the module loads.
 */
const gone = { status: 1, msg: '留言已被删除' };

const finishItem = classroomRoute((uid, { school, params }) => {
  const id = Number(params.assignmentItemID);
  // The request names just the item, so its homework is found by searching; item ids must
  // therefore be unique across all homework.
  const homework = school.homework.find(({ items }) => items.some((item) => item.id === id));
  if (!homework) return { status: 1, msg: '作业已被老师撤回' };
  // Merging keeps a task's stored answer, grade and comment. Finishing again replaces the
  // submission time. The progress must already hold an entry for the item.
  Object.assign(progressOf(school, homework, uid).items[id]!, { isDone: true, submitted: Date.now() });
  return {};
});

/**
 * Used by both the term list and today's list, so the counts agree: five items with two finished
 * give `unfinishItem` 3.
 */
const openRow = ({ homework, finished }: PupilHomework) => ({
  id: homework.id,
  title: homework.title,
  subject: subjects[homework.subject],
  date: homework.due,
  finishItem: finished,
  unfinishItem: homework.items.length - finished,
});

const todaysHomework = classroomRoute((uid, { school }) => ({
  systime: Date.now(),
  data: { list: unfinishedHomework(school, uid).map(openRow) },
}));

export const routes: Routes = {
  'teachingV3/stuhomework/term': classroomRoute(
    (uid, { school, params }): Reply<typeof termHomework> => ({
      systime: Date.now(),
      data: {
        list: page(unfinishedHomework(school, uid), params).map((one) => ({
          ...openRow(one),
          sceneType: scenes[one.homework.kind],
        })),
      },
    }),
  ),

  'teachingV3/stuhomework/list': classroomRoute((uid, { school, params }): Reply<typeof classHomework> => {
    // Type 6 selects online homework; any other value, or none, selects the rest.
    const wanted = { classID: Number(params.classID), isOnline: Number(params.type) === 6 };
    // Fetched without the subject, so the subject menu keeps its other entries when one subject is
    // chosen.
    const all = homeworkOf(school, uid, wanted);
    const found = homeworkOf(school, uid, { ...wanted, subject: Number(params.subjectID) });
    // The subject menu is added on request, when `subjectInt` is a number other than zero.
    // `signStatus` appears just for homework that asks for a signature.
    return {
      systime: Date.now(),
      data: {
        ...(Number(params.subjectInt) && {
          subject: [...new Set(all.map(({ homework }) => homework.subject))]
            .sort()
            .map((subjectID) => ({ subjectID, subject: subjects[subjectID] })),
        }),
        list: page(found, params).map(({ homework, isFinished }) => ({
          id: homework.id,
          title: homework.title,
          subject: subjects[homework.subject],
          date: homework.due,
          status: Number(isFinished),
          ...(homework.wantsSignature && { signStatus: Number(Boolean(progressOf(school, homework, uid).signature)) }),
        })),
      },
    };
  }),

  'teachingV3/stuhomework/today': todaysHomework,
  'dsapi/sjob/todayList': todaysHomework,

  'dsapi/sjob/list': classroomRoute(
    (uid, { school, params }): Reply<typeof subjectsOfChild> & Reply<typeof classHomework> => {
      // Again taken before filtering by subject, to keep the menu complete; here it is sent with
      // every reply.
      const all = homeworkOf(school, uid);
      return {
        systime: Date.now(),
        data: {
          subject: [...new Set(all.map(({ homework }) => homework.subject))]
            .sort()
            .map((id) => ({ id, name: subjects[id] })),
          list: page(homeworkOf(school, uid, { subject: Number(params.subject) }), params).map(
            ({ homework: { id, title, due, subject } }) => ({ id, title, date: due, subject: subjects[subject] }),
          ),
        },
      };
    },
  ),

  'dsapi/pjob/remind': classroomRoute(() => ({})),

  'teachingV3/stuhomework/detail': classroomRoute((uid, { school, params }): Reply<typeof homeworkDetail> => {
    const homework = homeworkWith(school, params.assignmentID);
    // A homework that can't be found gives empty data without an error status, unlike the routes
    // that change progress.
    if (!homework) return { data: {} };
    const { isDescriptionRead, signature } = progressOf(school, homework, uid);
    // The description goes into one of two fields, depending on whether the homework is a preview,
    // and the other is left empty. Type 6 marks online homework, as in the class list's request.
    return {
      data: {
        detail: {
          type: homework.kind === 'online' ? 6 : 2,
          title: homework.title,
          classID: homework.classID,
          description: homework.kind === 'preview' ? '' : homework.description,
          descriptionPreview: homework.kind === 'preview' ? homework.description : '',
          descriptionFinish: Number(isDescriptionRead),
          ...(homework.wantsSignature && { signStatus: Number(Boolean(signature)), signUrl: signature }),
          items: homework.items.map((item) => itemOf(school, homework, item, uid)),
        },
      },
    };
  }),

  'teachingV3/stuhomework/finishItem': finishItem,
  'tsapi/stuHomework/finishAssignmentItem': finishItem,

  'teachingV3/stuhomework/finishAssignmentDesc': classroomRoute((uid, { school, params }) => {
    const homework = homeworkWith(school, params.assignmentID);
    if (homework) progressOf(school, homework, uid).isDescriptionRead = true;
    return homework ? {} : { status: 1, msg: '作业已被老师撤回' };
  }),

  'teachingV3/homework/saveParentSign': classroomRoute((uid, { school, params }) => {
    // The values for this route are nested in `params.data`, not in `params` itself.
    const homework = homeworkWith(school, params.data.assignmentID);
    if (homework) progressOf(school, homework, uid).signature = params.data.url;
    return homework ? {} : { status: 1, msg: '作业已被老师撤回' };
  }),

  'dsapi/news/readMsgByParams': {
    for: 'account',
    answer({ school, params }) {
      const { childID, subTypeID, homeworkID, examinationID } = params;
      for (const message of school.systemMessages) {
        // A `homeworkID` takes precedence; the examination is compared only without one.
        const about = homeworkID
          ? message.value === Number(homeworkID)
          : message.examinationID === Number(examinationID);
        // Child and subtype must match too, so a sibling's message about the same homework stays
        // unread. The loop goes on after a match, as several messages may fit.
        if (message.childID === Number(childID) && message.subTypeID === Number(subTypeID) && about) message.isRead = 1;
      }
      return {};
    },
  },

  'teachingV3/message/question': schoolRoute(
    (_uid, call): Reply<typeof questionList> => ({
      data: {
        questions: page(
          board(call.school).questions.filter(
            ({ homework, isParents }) =>
              homework === Number(call.params.assignmentID) &&
              (call.person !== 'teacher' || isParents === (Number(call.params.type) === ofParents)),
          ),
          call.params,
        ).map(({ seconds, ...question }) => ({
          ...question,
          also: seconds.length,
          isAlso: Number(seconds.includes(writerOf(call).uid)),
        })),
      },
    }),
  ),

  'teachingV3/message/ask': schoolRoute((_uid, call): Reply<typeof createdQuestion> => {
    const { school, params } = call;
    // Blank text is refused before an id is taken or anything is stored.
    if (!params.question?.trim()) return { status: 1, msg: '留言不能为空' };
    const { questions } = board(school);
    const id = ++board(school).lastID;
    // New questions go to the front, so the first page shows the latest. The list is the board's
    // own array, so this changes the board directly.
    questions.unshift({
      id,
      homework: Number(params.assignmentID),
      isParents: Boolean(parentAsking(call)),
      ...writerOf(call),
      question: params.question,
      date: Date.now(),
      seconds: [],
      answer: [],
    });
    return { systime: Date.now(), data: { questionID: id } };
  }),

  'teachingV3/message/answer': schoolRoute((_uid, call): Reply<typeof createdAnswer> => {
    const { school, params } = call;
    const question = questionWith(school, params.questionID);
    if (!question) return gone;
    // The id is taken after the check, so an answer to a deleted question uses none up.
    const id = ++board(school).lastID;
    question.answer.push({ id, ...writerOf(call), answer: params.answer });
    return { data: { answerID: id } };
  }),

  'teachingV3/message/also': also(true),
  'teachingV3/message/cancelAlso': also(false),

  'teachingV3/message/delQuestion': schoolRoute((_uid, { school, params }) => {
    // Answers are stored inside their question and disappear with it. An unknown id removes
    // nothing and still succeeds.
    board(school).questions = board(school).questions.filter(({ id }) => id !== Number(params.questionID));
    return {};
  }),

  'teachingV3/message/delAnswer': schoolRoute((_uid, { school, params }) => {
    // The request doesn't say which question holds the answer, so they are all filtered.
    for (const question of board(school).questions)
      question.answer = question.answer.filter(({ id }) => id !== Number(params.answerID));
    return {};
  }),
};
