/*
 * Lets several teachers mark the written items of one exam sitting side by side. Tasks are derived
 * from the paper on each request, while the marks live in one stored map keyed by answer id.
 * Fetching a batch reserves a student's answers for the teacher, and submitting a score or setting
 * an answer aside updates the reserved mark. Progress rows, finished batches and the list of
 * answers set aside are read from the same map.
 */
import type { batch, batches, ownItems, references, taskList } from '@/apps/zor/teachers/examMarking/api';
import { teacherRoute } from '../classroomRoute';
import { answerWith, classRecords, type AnswerRecord } from '../school/answers';
import type { Item } from '../school/exercises';
import { exercisesIn, numberIn } from '../school/papers';
import { teacherWith } from '../school/people';
import type { School } from '../school/school';
import type { ExamSubject } from '../school/tests';
import type { Call, Reply, Routes } from '../types';

/**
 * The order matters, because markersOf picks a teacher by the item's position: odd positions go to
 * the second and even ones to the first.
 */
const teachers = [3001, 3002];

/**
 * Returns the uids of the teachers who mark the written item at this position. Both
 * mark the first item, and they take turns on the others.
 */
const markersOf = (position: number) => (position === 0 ? teachers : [teachers[position % 2]!]);
/**
 * Positions of written items that are marked as one batch. Both positions of a pair must be odd or
 * both even, so that markersOf gives them to the same teacher: 2 and 4 go to 3001, 3 and 5 to
 * 3002.
 */
const together = [
  [2, 4],
  [3, 5],
];

/**
 * Marking needs a subject that is over and whose sitting is still flagged as unmarked. Other
 * teachers than the listed ones have no task.
 */
export const hasTask = ({ phase, sitting }: ExamSubject, teacher: number) =>
  phase === 'over' && Boolean(sitting.isUnmarked) && teachers.includes(teacher);

/**
 * State of one answer in the marking. A mark with neither a score nor isAside is only a
 * reservation, and an answer without a mark has not been handed out.
 */
interface Mark {
  /** Uid of the teacher who gave the score, or to whom the answer is currently assigned for marking. */
  teacher: number;
  /**
   * Undefined means not scored yet. A score of 0 is a real score, so checks must compare with
   * undefined and not test for truthiness.
   */
  score?: number;
  /**
   * Set when a teacher puts the answer aside. It then leaves the batches handed out and appears in
   * the blur list until it is scored.
   */
  isAside?: boolean;
}

/**
 * The map's keys are aexids, including the made-up ones from idOf. Its entries are shared objects
 * that the routes change in place.
 */
const marksOf = (school: School) => school.feature('examMarking', () => new Map<number, Mark>());

interface Task {
  item: Item;
  number: number;
  exerciseID: number;
  type: number;
  markers: number[];
  position: number;
}

const sittingOf = (school: School, { examinationRecordID }: Call['params']) =>
  school.sittings.get(Number(examinationRecordID))!;

/**
 * Items with options are left out, so only the written ones become tasks. The position is assigned
 * after flattening, because it counts across the whole paper and markersOf and together both rely
 * on that.
 */
const tasksOf = (school: School, params: Call['params']): Task[] =>
  exercisesIn(sittingOf(school, params).paper)
    .flatMap((exercise) =>
      exercise.items
        .filter(({ options }) => !options.length)
        .map((item) => ({
          item,
          number: numberIn(sittingOf(school, params).paper, exercise.id),
          exerciseID: exercise.id,
          type: exercise.type,
        })),
    )
    .map((task, position) => ({ ...task, position, markers: markersOf(position) }));

const groupOf = (tasks: Task[], id: unknown) => {
  const own = tasks.find(({ item }) => item.id === Number(id));
  const group = together.find((positions) => own && positions.includes(own.position));
  // An item outside the pairs forms a group of its own. An id that matches no task gives an empty
  // group, and the batch route then replies with an empty list.
  return tasks.filter((task) => task === own || group?.includes(task.position));
};

/** Returns an answer's `aexid`. An unanswered item gets a made-up one, because it is on the scanned sheet and must be marked too. */
function idOf({ aeid, answers }: AnswerRecord, { item, number }: Task) {
  // Record 71 with no answer to question 4 gets 71 * 100 + 50 + 4 = 7154. The id must come out the
  // same each time, because it is the key under which the mark is found again.
  return answers.find((answer) => answer.item.id === item.id)?.aexid ?? aeid * 100 + 50 + number;
}

/**
 * Blank texts are dropped, so an unanswered item and one with only empty texts both give an empty
 * list.
 */
const texts = ({ answers }: AnswerRecord, { item }: Task) =>
  answers.find((answer) => answer.item.id === item.id)?.texts.filter(Boolean) ?? [];

/**
 * Combines a student's answer with its current mark. The tscore is undefined until a score is
 * given, while score holds the item's full score.
 */
function answerOf(school: School, record: AnswerRecord, task: Task) {
  const aexid = idOf(record, task);
  const mark = marksOf(school).get(aexid);
  return {
    aexid,
    exerciseItemID: task.item.id,
    answer: texts(record, task),
    score: task.item.score,
    tscore: mark?.score,
    isBlur: Number(mark?.isAside ?? false),
    class: school.classes.find(({ id }) => id === record.sitting.classID)!.name,
    examNo: `3${record.pupil.uid}`,
  };
}

/**
 * A reserved answer is still open. It closes when it is scored or set aside.
 */
const isOpen = (mark?: Mark) => mark?.score === undefined && !mark?.isAside;

/**
 * Counts the progress on one task. The correctNum covers scores from all teachers, and
 * myCorrectNum just those of the asking teacher.
 */
function rowOf(school: School, params: Call['params'], task: Task, teacher: number) {
  // An answer that nobody has fetched gives undefined here. It stays in the list on purpose, so
  // that its length is the number of records to mark.
  const marks = classRecords(school, sittingOf(school, params)).map((record) =>
    marksOf(school).get(idOf(record, task)),
  );
  const scored = marks.filter((mark) => mark?.score !== undefined);
  return {
    exerciseItemID: task.item.id,
    exerciseID: task.exerciseID,
    exerNo: String(task.number),
    subNo: '1',
    exerciseType: task.type,
    submitNum: marks.length,
    correctNum: scored.length,
    blurNum: marks.filter((mark) => mark?.isAside).length,
    myCorrectNum: scored.filter((mark) => mark!.teacher === teacher).length,
    userList: task.markers.map((uid) => ({ uid, uname: teacherWith(uid).name })),
  };
}

/** Returns a filter for the tasks that this teacher marks. */
const isMine =
  (teacher: number) =>
  ({ markers }: Task) =>
    markers.includes(teacher);

/** Creates a route that changes an answer's mark. If the answer is already scored, the request is rejected unless it is a re-marking. */
const onAnswer = (change: (mark: Mark, params: Call['params'], teacher: number) => void) =>
  teacherRoute((teacher, { school, params }) => {
    const marks = marksOf(school);
    const aexid = Number(params.aexid);
    // An answer can be scored without having been fetched first. It then gets a new mark that
    // belongs to the sender.
    const mark = marks.get(aexid) ?? { teacher };
    const isAgain = Number(params.status) === 2;
    // Two teachers can mark the same first item, so the earlier score wins and is sent back with
    // the error. Only status 2, a re-marking, may replace it.
    if (mark.score !== undefined && !isAgain) return { status: 1, msg: '已被其他老师评分', score: mark.score };
    // Submitting a score also clears isAside and makes the sender the mark's teacher. Setting an
    // answer aside changes only isAside.
    change(mark, params, teacher);
    // Needed for a mark created above, which is not in the map yet.
    marks.set(aexid, mark);
    const stored = answerWith(school, aexid)?.answer;
    // Copies the score to the answer itself, where the rest of the school data reads it. A made-up
    // id has no stored answer, so its score stays in the map alone.
    if (stored) stored.score = mark.score;
    return {};
  });

/** Routes with which several teachers mark an exam in parallel. Each teacher is given one student's answers at a time. */
export const routes: Routes = {
  'tms/correct/getCorrectTaskList': teacherRoute(
    (teacher, { school, params }): Reply<typeof taskList> => ({
      data: { correctTaskList: tasksOf(school, params).map((task) => rowOf(school, params, task, teacher)) },
    }),
  ),

  'tms/correct/GetMyCorrectList': teacherRoute((teacher, { school, params }): Reply<typeof ownItems> => {
    const tasks = tasksOf(school, params);
    const own = tasks.filter(isMine(teacher));
    // Pairs are built from the teacher's own tasks, and a pair with none of them is dropped.
    return {
      data: {
        items: own.map((task) => rowOf(school, params, task, teacher)),
        group: together
          .map((positions) => own.filter(({ position }) => positions.includes(position)))
          .filter(({ length }) => length)
          .map((group) => ({ exerciseItems: group.map(({ item }) => ({ exerciseItemID: item.id })) })),
      },
    };
  }),

  'tms/correct/getCorrection': teacherRoute((teacher, { school, params }): Reply<typeof batch> => {
    const marks = marksOf(school);
    const group = groupOf(tasksOf(school, params), params.exerciseItemID);
    // Students come in order of their number. One stays open while at least one item of the group
    // is neither scored nor set aside.
    const open = classRecords(school, sittingOf(school, params))
      .sort((one, other) => one.pupil.no - other.pupil.no)
      .filter((record) => group.some((task) => isOpen(marks.get(idOf(record, task)))));
    // The first teacher found on any item of the group holds the whole batch, so one student's
    // paired items are not split.
    const holderOf = (record: AnswerRecord) =>
      group.map((task) => marks.get(idOf(record, task))?.teacher).find(Boolean);
    // Untouched students come first. When none are left, the teacher gets back one already
    // reserved by them, and students held by the other teacher are passed over.
    const next = open.find((record) => !holderOf(record)) ?? open.find((record) => holderOf(record) === teacher);
    if (!next) return { data: { list: [] } };
    // The batch is reserved before the reply goes out, so the other teacher's next request skips
    // this student. Existing marks are kept, because overwriting them would lose a score.
    for (const task of group) {
      const aexid = idOf(next, task);
      if (!marks.has(aexid)) marks.set(aexid, { teacher });
    }
    return { data: { list: group.map((task) => answerOf(school, next, task)) } };
  }),

  'tms/correct/getAlreadyCorrectList': teacherRoute((teacher, { school, params }): Reply<typeof batches> => {
    const group = groupOf(tasksOf(school, params), params.exerciseItemID);
    const isScored = (mark?: Mark) => mark?.score !== undefined && mark.teacher === teacher;
    // A student counts as done only when this teacher has scored every item of the group, so a
    // half-marked pair is left out.
    const done = classRecords(school, sittingOf(school, params)).filter((record) =>
      group.every((task) => isScored(marksOf(school).get(idOf(record, task)))),
    );
    return { data: { list: done.map((record) => group.map((task) => answerOf(school, record, task))) } };
  }),

  'tms/correct/getBlurList': teacherRoute((_teacher, { school, params }): Reply<typeof batches> => {
    // The answers set aside are collected from all teachers into a single inner list, not grouped
    // by student as in the other batch replies.
    const tasks = groupOf(tasksOf(school, params), params.exerciseItemID);
    const records = classRecords(school, sittingOf(school, params));
    return {
      data: {
        list: [
          records.flatMap((record) =>
            tasks.map((task) => answerOf(school, record, task)).filter(({ isBlur }) => isBlur),
          ),
        ],
      },
    };
  }),

  'tms/correct/getReferenceAnswer': teacherRoute((_teacher, { school, params }): Reply<typeof references> => {
    // The ids arrive as one comma-separated text, so "12,15" becomes 12 and 15.
    const ids = String(params.exerciseItemIDs).split(',').map(Number);
    const items = [...school.sittings.values()]
      .flatMap(({ paper }) => exercisesIn(paper))
      .flatMap((exercise) => exercise.items);
    // The reply follows the order of the requested ids. An unknown id becomes an empty array,
    // which flatMap removes, and an item used in several sittings is returned once per request for
    // it.
    return {
      data: ids
        .flatMap((id) => items.find((item) => item.id === id) ?? [])
        .map(({ id, questions }) => ({ id, subjectives: questions.map(({ reference }) => ({ text: reference })) })),
    };
  }),

  'tms/correct/submitScore': onAnswer(
    (mark, { score }, teacher) => void Object.assign(mark, { score: Number(score), isAside: false, teacher }),
  ),
  'tms/correct/markAsBlur': onAnswer((mark) => void Object.assign(mark, { isAside: true })),
};
