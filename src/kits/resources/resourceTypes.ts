import {
  BookOpenText, CirclePlay, FileText, GraduationCap, Headphones, Images, NotebookPen, PencilRuler, PenLine, Presentation, ScrollText,
} from '@lucide/vue';
import type { Component } from 'vue';
import { playTime } from '@/core/text/time';
import type { ResourceRecord, ResourceView } from './types';

interface ResourceType {
  icon: Component;
  /** On a tile; kinds without one show their title alone there. */
  label?: string;
  opens?: ResourceView | 'exercise' | 'exam' | 'course';
  /** What a list says about a resource of this kind, besides its title. */
  notes?: (record: ResourceRecord) => (string | false | undefined)[];
}

const plays = ({ playNum, playnum }: ResourceRecord) => `${playNum ?? playnum ?? 0}次`;
const author = (record: ResourceRecord) => record.author && `${record.author}上传`;

const mediaNotes = (record: ResourceRecord) =>
  [Boolean(record.duration) && playTime(Number(record.duration)), author(record), plays(record)];
const documentNotes = (record: ResourceRecord) => [`浏览：${plays(record)}`, author(record)];
const courseNotes = (record: ResourceRecord) => [`${record.weikeNum ?? record.weikecount ?? 0}节`, plays(record)];

/** The kinds of resources by the platforms' codes: how each looks and what opens it. */
const resourceTypes: Partial<Record<number, ResourceType>> = {
  2: { icon: Headphones, label: '音频', opens: 'audio', notes: mediaNotes },
  6: { icon: PenLine, label: '试题', opens: 'exercise', notes: (record) => [record.aliasname || '选择题', `难度：${record.diff ?? ''}`, author(record)] },
  7: {
    icon: ScrollText, label: '试卷', opens: 'exam',
    notes: (record) => [`共${record.exerNum ?? 0}题`, `试卷类型：${record.examType ?? ''}`, author(record)],
  },
  17: { icon: NotebookPen, label: '教案', opens: 'file', notes: documentNotes },
  18: { icon: Presentation, label: '课件', opens: 'file', notes: documentNotes },
  24: { icon: CirclePlay, opens: 'video', notes: mediaNotes },
  25: { icon: CirclePlay, opens: 'video', notes: mediaNotes },
  26: { icon: CirclePlay, label: '微课', opens: 'video', notes: mediaNotes },
  27: { icon: BookOpenText, opens: 'course', notes: courseNotes },
  30: { icon: FileText, label: '导学案', opens: 'file', notes: documentNotes },
  37: { icon: Images, opens: 'pictures', notes: (record) => [author(record), plays(record)] },
  85: { icon: GraduationCap, opens: 'course', notes: courseNotes },
  99: { icon: PencilRuler, label: '板书' },
};

export const typeOf = ({ type }: ResourceRecord) => resourceTypes[Number(type)];
export const titleOf = ({ title, name, text }: ResourceRecord) => title || name || text || '';
