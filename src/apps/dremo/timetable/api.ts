import {
  anything,
  dataOf,
  listOf,
  maybeId,
  maybeNumber,
  number,
  requestSV,
  shape,
  text,
  type Clean,
} from '@/core/requests';

export const schedule = shape({
  list: listOf(
    shape({
      courseName: text,
      cover: text,
      /** The live room's data, which only the live lesson plugin interprets. */
      live: anything,
      plans: listOf(shape({ liveRoomStatus: number, beginTime: maybeNumber, endTime: maybeNumber })),
    }),
  ),
});
export type Course = Clean<typeof schedule>['list'][number];

const room = shape({ roomId: maybeId });

export const hasRoom = ({ live }: Course) => Boolean(room(live).roomId);

/** Returns the live lessons of one day. `day` is that day's local midnight. */
export async function getSchedule(day: number): Promise<Course[]> {
  const endTime = new Date(day).setHours(23, 59, 59, 0);
  return dataOf(
    schedule,
    await requestSV.jsonp('StuCourse/GetMySchedule', { _host: 'CC_HOST', beginTime: day, endTime }),
  ).list;
}
