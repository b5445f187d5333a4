import {
  BookOpenText,
  CirclePlay,
  FileText,
  GraduationCap,
  Headphones,
  Images,
  NotebookPen,
  PencilRuler,
  PenLine,
  Presentation,
  ScrollText,
} from '@lucide/vue';
import type { Component } from 'vue';
import { playTime } from '@/core/text/time';
import { ResourceKind } from './resourceKind';
import type { ResourceRecord, ResourceView } from './types';

interface ResourceType {
  icon: Component;
  name: string;
  /** True if `IconResource` doesn't show `name` on the tile for this kind of resource. */
  hasPlainTile?: boolean;
  opens?: ResourceView | 'exercise' | 'exam' | 'course';
  /** Returns the details that a list shows below the title. */
  notes?: (record: ResourceRecord) => (string | false | undefined)[];
}

const plays = ({ playNum, playnum }: ResourceRecord) => `${playNum ?? playnum ?? 0}次`;
const author = (record: ResourceRecord) => record.author && `${record.author}上传`;

const mediaNotes = (record: ResourceRecord) => [
  Boolean(record.duration) && playTime(Number(record.duration)),
  author(record),
  plays(record),
];
const documentNotes = (record: ResourceRecord) => [`浏览：${plays(record)}`, author(record)];
const courseNotes = (record: ResourceRecord) => [`${record.weikeNum ?? record.weikecount ?? 0}节`, plays(record)];

/** Name, icon and viewer for each kind of resource. */
const resourceTypes: Partial<Record<number, ResourceType>> = {
  [ResourceKind.audio]: { name: '音频', icon: Headphones, opens: 'audio', notes: mediaNotes },
  [ResourceKind.exercise]: {
    name: '试题',
    icon: PenLine,
    opens: 'exercise',
    notes: (record) => [record.aliasname || '选择题', `难度：${record.diff ?? ''}`, author(record)],
  },
  [ResourceKind.paper]: {
    name: '试卷',
    icon: ScrollText,
    opens: 'exam',
    notes: (record) => [`共${record.exerNum ?? 0}题`, `试卷类型：${record.examType ?? ''}`, author(record)],
  },
  [ResourceKind.plan]: { name: '教案', icon: NotebookPen, opens: 'file', notes: documentNotes },
  [ResourceKind.slides]: { name: '课件', icon: Presentation, opens: 'file', notes: documentNotes },
  [ResourceKind.recording]: { name: '视频', hasPlainTile: true, icon: CirclePlay, opens: 'video', notes: mediaNotes },
  [ResourceKind.video]: { name: '视频', hasPlainTile: true, icon: CirclePlay, opens: 'video', notes: mediaNotes },
  [ResourceKind.lecture]: { name: '微课', icon: CirclePlay, opens: 'video', notes: mediaNotes },
  [ResourceKind.course]: { name: '专题', hasPlainTile: true, icon: BookOpenText, opens: 'course', notes: courseNotes },
  [ResourceKind.guide]: { name: '导学案', icon: FileText, opens: 'file', notes: documentNotes },
  [ResourceKind.pictures]: {
    name: '图片',
    hasPlainTile: true,
    icon: Images,
    opens: 'pictures',
    notes: (record) => [author(record), plays(record)],
  },
  [ResourceKind.outsideLesson]: {
    name: '视频',
    hasPlainTile: true,
    icon: CirclePlay,
    opens: 'video',
    notes: mediaNotes,
  },
  [ResourceKind.famousTeacher]: {
    name: '名师课程',
    hasPlainTile: true,
    icon: GraduationCap,
    opens: 'course',
    notes: courseNotes,
  },
  [ResourceKind.worksheet]: { name: '练习', icon: FileText, opens: 'file', notes: documentNotes },
  [ResourceKind.blackboard]: { name: '板书', icon: PencilRuler },
};

export const resourceTypeOf = ({ type }: ResourceRecord) => resourceTypes[Number(type)];

/** Returns the viewer for a single-file resource; undefined for exercises, papers and courses. */
export function viewOf(record: ResourceRecord): ResourceView | undefined {
  const opens = resourceTypeOf(record)?.opens;
  return opens === 'exercise' || opens === 'exam' || opens === 'course' ? undefined : opens;
}

export const resourceTitle = ({ title, name, text }: ResourceRecord) => title || name || text || '';
