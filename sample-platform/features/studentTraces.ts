/*
 * Gives teachers a list of study groups and a filtered, paged table of students' progress in the
 * review course. The table joins the school's own senior pupils, whose figures come from their
 * learning records, with generated classmates who fill up the list. Both kinds share one row
 * shape, so that the filter and the paging treat them alike.
 */
import type { groups, traces } from '@/features/academy/studentTraces/api';
import { courseTotals, parts, unitCount } from '../school/reviewCourse';
import { learningOf, ownTests, rankOf } from '../school/learning';
import { pupilNo } from '../school/pupils';
import { chance } from '../school/time';
import type { Reply, Routes } from '../types';

/**
 * Group 3 stays empty on purpose, as its name says: the rows below are only assigned to groups 1
 * and 2.
 */
const studyGroups = [
  { id: 1, name: '高三冲刺班' },
  { id: 2, name: '周末提高班' },
  { id: 3, name: '还没有学生的新分组' },
];
const courseTotal = unitCount(parts.basics) + unitCount(parts.topics);

export const routes: Routes = {
  'rvsapi/teacher/getGroups': {
    for: 'teacher',
    answer: (): Reply<typeof groups> => ({ data: { groups: studyGroups } }),
  },

  'rvsapi/teacher/getStuTraces': {
    for: 'teacher',
    answer({ school, params }): Reply<typeof traces> {
      const { keyword = '', groupID } = params;
      const seniors = school.children
        .filter(({ schoolTypeID }) => schoolTypeID === 3)
        .map(({ uid, name, account }) => {
          const learning = learningOf(school.learning, uid);
          return {
            name,
            account,
            group: 1,
            testNum: ownTests(learning).filter(({ isFinished }) => isFinished).length,
            siteRank: rankOf(learning),
            course: courseTotals({ school, asker: uid }).done,
          };
        });
      // One `luck` value drives all figures of a row, so they fit together: 0.5 gives half of the
      // course, 10 tests and rank 490. Each sixth student has rank 0 instead.
      const others = Array.from({ length: 27 }, (_, index) => {
        const luck = chance(index + 1, 7);
        return {
          name: pupilNo(index + 1)!.name,
          account: `student${index + 1}`,
          group: 1 + (index % 2),
          course: Math.round(luck * courseTotal),
          testNum: Math.round(luck * 20),
          siteRank: index % 6 === 5 ? 0 : 40 + Math.round((1 - luck) * 900),
        };
      });
      // Names match by part, accounts only as a whole. The default empty keyword is contained in
      // each name, so it filters nothing, and neither does a missing `groupID`.
      const students = [...seniors, ...others].filter(
        ({ name, account, group }) =>
          (name.includes(keyword) || account === keyword) && (!groupID || group === Number(groupID)),
      );
      // Paging follows filtering, so `start` counts matching students. A start of 20 with `len` 10
      // returns matches 20 to 29, or fewer at the end.
      const start = Number(params.start);
      return {
        data: { students: students.slice(start, start + Number(params.len)).map((one) => ({ ...one, courseTotal })) },
      };
    },
  },
};
