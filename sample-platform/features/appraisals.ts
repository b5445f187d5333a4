import type { receivedList, sentList } from '@/features/appraisals/api';
import type { teacherList } from '@/kits/people/classes/teachers';
import { page } from '../page';
import { classesOf } from '../school/classes';
import type { Appraisal } from '../school/messages';
import { teacherWith, titleOf } from '../school/people';
import type { Call, Reply, Routes } from '../types';

/** A pupil's appraisals of one direction, the latest first. */
const appraisalsOf = ({ school, asker }: Call, from: Appraisal['from']) =>
  school.appraisals.filter((one) => one.pupil === asker && one.from === from).sort((one, other) => other.date - one.date);

const nameOf = (teacher: number) => ({ title: titleOf(teacherWith(teacher)) });

function remove({ school, asker }: Call, id: number) {
  school.appraisals = school.appraisals.filter((one) => one.id !== id || one.pupil !== asker);
  return {};
}

export const routes: Routes = {
  'dsapi/appraise/sendList': {
    on: 'classroom', for: 'pupil',
    answer: (call): Reply<typeof sentList> => ({
      data: {
        list: page(appraisalsOf(call, 'parent'), call.params).map(({ id, date, text, teacher, others = [] }) =>
          ({ id, date, text, opposite: [teacher, ...others].map(nameOf) })),
      },
    }),
  },

  'dsapi/appraise/recieptionList': {
    on: 'classroom', for: 'pupil',
    answer(call): Reply<typeof receivedList> {
      const list = page(appraisalsOf(call, 'teacher'), call.params);
      for (const one of list) one.isRead = true;
      return { data: { list: list.map(({ id, date, text, teacher }) => ({ recordId: id, date, text, opposite: nameOf(teacher) })) } };
    },
  },

  'dsapi/appraise/delSend': { on: 'classroom', for: 'pupil', answer: (call) => remove(call, Number(call.params.id)) },
  'dsapi/appraise/delRecieption': { on: 'classroom', for: 'pupil', answer: (call) => remove(call, Number(call.params.recordId)) },

  'dsapi/appraise/send': {
    on: 'classroom', for: 'pupil',
    answer({ school, asker, params }) {
      const { appraise } = JSON.parse(params.data) as { appraise: { text: string; receiver: number[] }[] };
      for (const { text, receiver: [teacher, ...others] } of appraise) {
        const id = Math.max(0, ...school.appraisals.map((one) => one.id)) + 1;
        school.appraisals.unshift({ id, pupil: asker, teacher: teacher!, others, from: 'parent', text, date: Date.now(), isRead: true });
      }
      return {};
    },
  },

  'dsapi/class/getClassTeacher': {
    on: 'classroom', for: 'pupil',
    answer: ({ asker }): Reply<typeof teacherList> => ({
      data: {
        class: classesOf(asker).map(({ id, name, timetable }) => ({
          id, name, teacher: timetable.map(({ teacher }) => teacherWith(teacher)).map(({ uid, name: teacherName, subject }) => ({ id: uid, name: teacherName, subject })),
        })),
      },
    }),
  },
};
