/*
 * Answers a pupil's timetable request from a fixed set of lessons, timed relative to the present
 * and narrowed to the requested period.
 */
import type { schedule } from '@/apps/dremo/timetable/api';
import { at, hour } from '../school/time';
import type { Reply, Routes } from '../types';

/** Returns the timetable's lessons. The first is timed so that it is always in progress. */
const lessons = () => [
  {
    courseName: '八年级数学同步直播课：一次函数的图象与性质',
    start: Math.max(at(0), Date.now() - hour / 2),
    roomId: 88_001,
  },
  { courseName: '几何证明专题', start: at(0, '22:30') },
  { courseName: '一次函数的应用', start: at(2, '19:30') },
];

export const routes: Routes = {
  'courseCenter/StuCourse/GetMySchedule': {
    for: 'pupil',
    // Only a lesson's start must lie in the period, both ends included; a missing bound becomes
    // NaN and matches nothing. `liveRoomStatus` is 0 before the start, 1 during the following hour
    // and 2 afterwards.
    answer({ params }): Reply<typeof schedule> {
      const list = lessons().filter(
        ({ start }) => start >= Number(params.beginTime) && start <= Number(params.endTime),
      );
      return {
        data: {
          list: list.map(({ courseName, start, roomId }) => ({
            courseName,
            cover: '',
            live: roomId ? { roomId } : null,
            plans: [
              {
                beginTime: start,
                endTime: start + hour,
                liveRoomStatus: start > Date.now() ? 0 : start + hour > Date.now() ? 1 : 2,
              },
            ],
          })),
        },
      };
    },
  },
};
