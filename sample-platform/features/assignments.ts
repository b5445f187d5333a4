/*
 * Turns exercises chosen by a teacher into a paper, and chosen works into homework for classes.
 * `createExam` puts the new paper on the teaching shelf, where a later `assign` can refer to it by
 * id. `assign` stores one homework record per class and kind of work and has `itemOf` build its
 * items. An item that refers to a known paper also gets a sitting in `school.sittings`, filed
 * under the item's id.
 */
import type { newPaper } from '@/apps/zor/teachers/assignment/api';
import { teacherRoute } from '../classroomRoute';
import { Scene, type Sitting } from '../school/answers';
import { classWith } from '../school/classes';
import { exerciseWith } from '../school/exercises';
import { ItemKind, type Homework, type HomeworkItem } from '../school/homework';
import { paper } from '../school/papers';
import type { School } from '../school/school';
import { textbooks, type SubjectID } from '../school/subjects';
import { paperWith, resourceWith, teachingShelf } from '../school/teachingResources';
import type { Reply, Routes } from '../types';

interface Work {
  /**
   * Arrives as text; `itemOf` converts it to a number to compare it with `ItemKind`.
   */
  resourceType: string;
  contentID: string;
  /**
   * Takes precedence over `contentID` when the paper is looked up.
   */
  examID?: string;
  name: string;
  url?: string;
  thumb?: string;
  /** 1 for preview work, done before the lesson. */
  type?: string;
}

/**
 * Accepts a single id, a list or nothing: "5" gives [5], ["3", "4"] gives [3, 4], and a missing
 * field gives [] instead of [NaN].
 */
const wholeNumbers = (ids: unknown) => [ids ?? []].flat().map(Number);

/** Returns a form field's records as an array. They arrive either as an array or as an object with numeric keys. */
const listed = <T>(records: T[] | Record<string, T> = []) => Object.values(records);

/** Returns a new id that no other homework or paper has. */
const nextID = (school: School) => {
  const kept = school.feature('assignmentNumbers', () => ({ last: 9000 }));
  return ++kept.last;
};

/**
 * Besides returning the item, this stores a sitting for a paper. It needs the homework's class and
 * dates, so the homework is built first, without its items.
 */
function itemOf(school: School, id: number, work: Work, homework: Omit<Homework, 'items'>): HomeworkItem {
  const [kind, resource] = [Number(work.resourceType), resourceWith(work.resourceType, work.contentID)];
  const item = {
    id,
    kind: kind as ItemKind,
    title: work.name,
    url: work.url ?? resource?.url,
    thumb: work.thumb ?? resource?.thumb,
  };
  // Other kinds of work skip the lookup. They and papers that are not found return as a plain item
  // without a sitting.
  const onePaper = kind === ItemKind.paper ? paperWith(school, work.examID ?? work.contentID) : undefined;
  if (!onePaper) return item;
  const { classID, given, due } = homework;
  const sitting: Sitting = {
    id,
    scene: Scene.homework,
    classID,
    title: work.name,
    paper: onePaper,
    given,
    due,
    open: Object.fromEntries(classWith(classID)!.pupils.map((uid) => [uid, 'new'])),
  };
  school.sittings.set(id, sitting);
  return { ...item, sitting };
}

/** Routes with which a teacher assigns homework, which then appears in the pupils' lists. */
export const routes: Routes = {
  'teachingV3/prepare/createExam': teacherRoute((_uid, { school, params: { data } }): Reply<typeof newPaper> => {
    const exercises = listed<{ eid: string }>(data.exercise).map(({ eid }) => exerciseWith(Number(eid))!);
    // An empty or missing exercise list leaves `exercises[0]` undefined and stops here, before an
    // id is used up.
    if (!exercises[0] || !data.title) return { status: 1, msg: '请选择习题' };
    // The first exercise sets the subject of the whole paper. Multiplying the number by 100 spaces
    // the ids out: 9001 becomes 900100 and 9002 becomes 900200.
    const made = paper(nextID(school) * 100, exercises[0].subject, data.title, exercises);
    teachingShelf(school).papers.push(made);
    return { data: { id: made.id, title: made.title, name: made.title } };
  }),

  'teachingV3/homework/assign': teacherRoute((uid, { school, params: { data } }) => {
    const works = listed<Work>(data.worklist);
    // Simplification: homework for a group goes to its whole class.
    const classIDs = [
      ...new Set(
        [...wholeNumbers(data.class), ...wholeNumbers(data.group)]
          .map((id) => classWith(id)?.id)
          .filter((id) => id !== undefined),
      ),
    ];
    // Unknown class ids have been dropped by now, so a request that names no known class ends here
    // with nothing stored.
    if (!works.length || !classIDs.length) return { status: 1, msg: '请选择作业内容和对象' };
    // `tagid` may be the id of a book, a chapter or a section. The book found supplies the
    // subject; without one, the subject falls back to 2.
    const textbook = textbooks.find(
      ({ id, chapters }) =>
        id === Number(data.tagid) ||
        chapters.some((chapter) => [chapter, ...chapter.sections].some((one) => one.id === Number(data.tagid))),
    );
    for (const classID of classIDs) {
      // A missing type counts as 0 and so as work for after class.
      const parts: [Homework['kind'], Work[]][] = [
        ['afterClass', works.filter(({ type }) => Number(type ?? 0) !== 1)],
        ['preview', works.filter(({ type }) => Number(type) === 1)],
      ];
      // Kinds without works are skipped. A request with both kinds for two classes therefore
      // creates four homework records, each with its own id.
      for (const [kind, worksOfKind] of parts.filter(([, list]) => list.length)) {
        const id = nextID(school);
        const homework: Omit<Homework, 'items'> = {
          id,
          classID,
          kind,
          subject: (textbook?.subject ?? 2) as SubjectID,
          teacher: uid,
          title: data.name,
          given: Date.now(),
          due: Number(data.date),
          description: (kind === 'preview' ? data.descriptionPreview : data.description) ?? '',
          unfinished: Object.fromEntries(classWith(classID)!.pupils.map((pupil) => [pupil, 'new'])),
        };
        // Item ids come from the homework's id, with ten numbers for each: homework 9001 has items
        // 90010, 90011 and so on.
        school.homework.push({
          ...homework,
          items: worksOfKind.map((work, index) => itemOf(school, id * 10 + index, work, homework)),
        });
      }
    }
    school.homework.sort((one, other) => other.due - one.due);
    return {};
  }),
};
