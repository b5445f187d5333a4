import { appConf } from '@/core/config/appConf';
import { $request } from '@/core/requests';
import type { ResourceRecord } from './types';

type ID = string | number;

/** One short video of a course. */
export interface Section {
  id: ID;
  typeID: ID;
  /** Markup. */
  title: string;
  url: string;
}

export interface Lecture {
  title: string;
  sections: Section[];
}

export const isFamousTeacher = ({ type }: ResourceRecord) => Number(type) === 85;

/** The lectures of a famous teacher's course, or of a course on a topic: the platforms keep them apart. */
export async function loadLectures(courseId: ID, record: ResourceRecord): Promise<Lecture[]> {
  if (isFamousTeacher(record)) {
    const { data } = await $request.jsonp('TrevinCourse/getCourseWeikes', { courseID: courseId, _host: `${appConf.host}r=repositories/` });
    return (data ?? []).map(({ title, subSections }: any) => ({ title, sections: subSections ?? [] }));
  }
  const { data } = await $request.jsonp('resource/getCourse', { courseId });
  return (data?.course?.list ?? []).map(({ title, weike }: any) => ({ title, sections: weike ?? [] }));
}

export const countPlay = (typeID?: ID, resourceID?: ID) =>
  $request.jsonp('resource/play', { typeID, resourceID, _host: `${appConf.host}r=tsapi/` });

/** Where a course begins: at the wanted section, else at its first one. */
export function findSection(lectures: Lecture[], wanted?: ID) {
  const isWanted = (section: Section) => wanted !== undefined && String(section.id) === String(wanted);
  const lecture = lectures.find(({ sections }) => sections.some(isWanted));
  const first = lectures.find(({ sections }) => sections.length);
  return {
    lecture: lecture ?? first,
    section: lecture?.sections.find(isWanted) ?? first?.sections[0],
    isFound: Boolean(lecture),
  };
}
