/*
 * Answers the requests with which teachers and families send, list and delete appraisals, and also
 * serves a teacher's comment templates and the teachers of a pupil's classes. A teacher's message
 * becomes one record per addressed pupil in `school.appraisals`, while a family's message is one
 * record that names several teachers. Teachers read what they sent from a separate list kept
 * through `school.feature`, so deleting there leaves the families' records alone. The routes for
 * both sides pick their branch from `call.person`, then filter, sort and page.
 */
import type { categoryList } from '@/apps/zor/teachers/appraisals/api';
import type { receivedList, sentList } from '@/features/messages/appraisals/api';
import type { teacherList } from '@/kits/people/classes/teachers';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classesOf } from '../school/classes';
import type { Appraisal } from '../school/messages';
import { teacherWith, titleOf } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';

/**
 * Compares for descending order: dates 100 and 300 give 200, a positive number, so 300 moves to
 * the front.
 */
const byDate = (one: { date: number }, other: { date: number }) => other.date - one.date;

/** Returns the classroom uids of the pupils whose appraisals the caller sees: the pupil alone, or all children of a parent. */
function pupilsOf({ school, person, asker }: Call) {
  if (person !== 'parent') return [asker];
  // A parent's call carries the classroom uid of one child in `asker`. The family is found through
  // the child's own `uid`, which is a separate field, so the two must not be mixed up. Both
  // lookups are expected to succeed; a miss would throw on the following property access.
  const child = school.children.find(({ classroom }) => classroom?.uid === asker)!;
  const family = school.parents.find(({ children }) => children.includes(child.uid))!;
  // Children without a classroom account yield an empty array, which `flatMap` drops, so the
  // result holds classroom uids and no gaps.
  return school.children.flatMap(({ uid, classroom }) =>
    classroom && family.children.includes(uid) ? [classroom.uid] : [],
  );
}

/** Returns a family's appraisals written by teachers or by the parent, the latest first. */
const appraisalsOf = (call: Call, from: Appraisal['from']) =>
  call.school.appraisals.filter((one) => pupilsOf(call).includes(one.pupil) && one.from === from).sort(byDate);

const nameOf = (teacher: number) => ({ title: titleOf(teacherWith(teacher)) });

/**
 * Returns the teachers' own lists of appraisals. In `sent`, a text sent to several pupils is one
 * entry. When a teacher deletes an entry, the parents keep their copy.
 */
const teachersLists = (school: School) =>
  school.feature('teachersAppraisals', () => ({
    sent: school.appraisals
      .filter(({ from }) => from === 'teacher')
      .map(({ id, teacher, text, date, pupil }) => ({ id, teacher, text, date, pupils: [pupil] })),
    removed: new Set<number>(),
  }));

/**
 * `filter` makes a new array before `sort`, so the stored list keeps its order. Each pupil uid
 * becomes a title in `opposite`, so an entry sent to three pupils shows three names.
 */
const sentBy = ({ school, asker, params }: Call): Reply<typeof sentList> => ({
  data: {
    list: page(
      teachersLists(school)
        .sent.filter(({ teacher }) => teacher === asker)
        .sort(byDate),
      params,
    ).map(({ pupils, ...one }) => ({ ...one, opposite: pupils.map((uid) => ({ title: pupilWith(uid)!.name })) })),
  },
});

function receivedBy({ school, asker, params }: Call): Reply<typeof receivedList> {
  // A family's message may address several teachers, so the asker is looked for in `teacher` and
  // `others` together. Records without `others` count as having none. Ids in `removed` are hidden
  // here while the family still has the record.
  const own = school.appraisals.filter(
    ({ id, from, teacher, others = [] }) =>
      from === 'parent' && [teacher, ...others].includes(asker) && !teachersLists(school).removed.has(id),
  );
  return {
    data: {
      list: page(own.sort(byDate), params).map(({ id, date, text, pupil }) => ({
        recordId: id,
        date,
        text,
        opposite: { title: `${pupilWith(pupil)!.name}家长` },
      })),
    },
  };
}

/**
 * Serves deletion from both the sent and the received list. For a teacher, the id is taken out of
 * `sent` and noted in `removed`, and `school.appraisals` stays as it is. For a family, the record
 * goes only if the id matches and its pupil belongs to that family; otherwise nothing changes and
 * the reply is the same.
 */
function remove(call: Call, id: number) {
  const { school, person } = call;
  if (person === 'teacher') {
    const lists = teachersLists(school);
    lists.sent = lists.sent.filter((one) => one.id !== id);
    lists.removed.add(id);
  } else school.appraisals = school.appraisals.filter((one) => one.id !== id || !pupilsOf(call).includes(one.pupil));
  return {};
}

/**
 * The 0 makes an empty list give id 1, since `Math.max` without arguments is -Infinity.
 */
const nextID = ({ appraisals }: School) => Math.max(0, ...appraisals.map((one) => one.id)) + 1;

interface Sent {
  /**
   * May contain `###`, which `tellParents` replaces with each pupil's name.
   */
  text: string;
  /**
   * Holds pupils' uids when a teacher sends and teachers' uids when a family does.
   */
  receiver: number[];
}

function tellParents({ school, asker }: Call, { text, receiver }: Sent) {
  const date = Date.now();
  // Runs before the loop, so the entry takes the same id as the first pupil's record. If the
  // highest id is 7 and there are three receivers, the entry gets 8 and the records get 8, 9 and
  // 10. The teacher's entry keeps the text with `###` unreplaced.
  teachersLists(school).sent.push({ id: nextID(school), teacher: asker, text, date, pupils: receiver });
  for (const pupil of receiver) {
    // `nextID` is asked again on each pass because the record just added has raised the highest
    // id.
    school.appraisals.unshift({
      id: nextID(school),
      pupil,
      teacher: asker,
      from: 'teacher',
      text: text.replaceAll('###', pupilWith(pupil)!.name),
      date,
      isRead: false,
    });
  }
}

/**
 * Splits the receivers into a first teacher and the rest: [5, 8, 9] gives teacher 5 and others [8,
 * 9]. They share one record, unlike the copies per pupil in `tellParents`.
 */
function tellTeachers({ school, asker }: Call, { text, receiver: [teacher, ...others] }: Sent) {
  school.appraisals.unshift({
    id: nextID(school),
    pupil: asker,
    teacher: teacher!,
    others,
    from: 'parent',
    text,
    date: Date.now(),
    isRead: true,
  });
}

/** Returns a teacher's own comment templates. */
const commentsOf = ({ school, asker }: Call) =>
  school.feature(`comments-${asker}`, () => ({
    last: 100,
    catalog: [
      {
        id: 1,
        title: '课堂表现',
        template: [
          { id: 11, text: '上课积极举手，回答问题声音响亮。' },
          { id: 12, text: '这周听讲更专心了，继续保持。' },
        ],
      },
    ],
  }));

export const routes: Routes = {
  'dsapi/appraise/catalogList': teacherRoute(
    (_uid, call): Reply<typeof categoryList> => ({ data: { catalog: commentsOf(call).catalog } }),
  ),
  'dsapi/appraise/addCatalog': teacherRoute((_uid, call) => {
    const comments = commentsOf(call);
    // Catalogs and templates draw ids from the same counter. It is raised before use, so the first
    // addition gets 101, clear of the built-in 1, 11 and 12.
    comments.catalog.push({ id: ++comments.last, title: call.params.catalog, template: [] });
    return {};
  }),
  'dsapi/appraise/delCatalog': teacherRoute((_uid, call) => {
    const comments = commentsOf(call);
    // The id is converted to a number for the strict comparison. A missing one becomes NaN, which
    // equals no id, so nothing is deleted.
    comments.catalog = comments.catalog.filter(({ id }) => id !== Number(call.params.catalogID));
    return {};
  }),
  'dsapi/appraise/addTemplate': teacherRoute((_uid, call) => {
    const comments = commentsOf(call);
    // An unknown catalog ends the optional chain early: no template is added and the counter is
    // not raised. The request field is spelt `catelogId` here but `catalogID` in `delCatalog`, so
    // the names are not interchangeable.
    comments.catalog
      .find(({ id }) => id === Number(call.params.catelogId))
      ?.template.push({ id: ++comments.last, text: call.params.text });
    return {};
  }),
  'dsapi/appraise/delTemplate': teacherRoute((_uid, call) => {
    // Template ids are not repeated between catalogs, so the request needs no catalog id and each
    // catalog is filtered in turn.
    for (const one of commentsOf(call).catalog)
      one.template = one.template.filter(({ id }) => id !== Number(call.params.templateID));
    return {};
  }),

  'dsapi/appraise/sendList': schoolRoute(
    (_uid, call): Reply<typeof sentList> =>
      call.person === 'teacher'
        ? sentBy(call)
        : {
            data: {
              list: page(appraisalsOf(call, 'parent'), call.params).map(({ id, date, text, teacher, others = [] }) => ({
                id,
                date,
                text,
                opposite: [teacher, ...others].map(nameOf),
              })),
            },
          },
  ),

  'dsapi/appraise/recieptionList': schoolRoute((_uid, call): Reply<typeof receivedList> => {
    if (call.person === 'teacher') return receivedBy(call);
    const list = page(appraisalsOf(call, 'teacher'), call.params);
    // Reading the list is what marks appraisals as read, and just those on the requested page.
    for (const one of list) one.isRead = true;
    return {
      data: {
        list: list.map(({ id, date, text, teacher }) => ({ recordId: id, date, text, opposite: nameOf(teacher) })),
      },
    };
  }),

  'dsapi/appraise/delSend': schoolRoute((_uid, call) => remove(call, Number(call.params.id))),
  'dsapi/appraise/delRecieption': schoolRoute((_uid, call) => remove(call, Number(call.params.recordId))),

  'dsapi/appraise/send': schoolRoute((_uid, call) => {
    // `data` is a JSON string, and its `appraise` list can hold several messages, each with its
    // own receivers.
    const { appraise } = JSON.parse(call.params.data) as { appraise: Sent[] };
    for (const one of appraise) (call.person === 'teacher' ? tellParents : tellTeachers)(call, one);
    return {};
  }),

  'dsapi/class/getClassTeacher': {
    on: 'classroom',
    for: 'pupil',
    // Gives one teacher per timetable entry, in timetable order, so a teacher named in two entries
    // is listed twice.
    answer: ({ asker }): Reply<typeof teacherList> => ({
      data: {
        class: classesOf(asker).map(({ id, name, timetable }) => ({
          id,
          name,
          teacher: timetable
            .map(({ teacher }) => teacherWith(teacher))
            .map(({ uid, name: teacherName, subject }) => ({ id: uid, name: teacherName, subject })),
        })),
      },
    }),
  },
};
