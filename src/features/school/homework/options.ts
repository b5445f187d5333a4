import { featureOptions } from '@/core/featureOptions';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Option } from '@/ui/choices/chooseOption';
import type { HomeworkDetail } from './detail';
import { itemGroups, type ItemGroup } from './items';
import { getClassHomework, getTermHomework, type ClassHomework, type ClassHomeworkQuery, type OpenHomework } from './lists';

/** What a pupil still has to do. */
export interface OpenList {
  title: string;
  emptyText: string;
  /** On homework whose time is over. */
  over?: string;
  /** Where the school is between two terms. */
  withoutTerm?: string;
  load: (classroom: Classroom, page: { uid: ID; start: number; len: number }) => Promise<OpenHomework[]>;
}

/** All homework, with the subjects that there is some in. */
export interface WholeList {
  /** Of one class at a time. */
  isByClass: boolean;
  load: (classroom: Classroom, query: ClassHomeworkQuery) => Promise<{ subjects: Option[]; homework: ClassHomework[] }>;
}

export interface HomeworkOptions {
  openList: () => OpenList;
  wholeList: () => WholeList;
  itemGroups: (homework: HomeworkDetail) => ItemGroup[];
  /** Descriptions stand above the parts, where they are ticked off, and parents sign. */
  wantsSignature: boolean;
  /** For whom the board of questions is, as the platform counts. */
  boardType: 4 | 5;
  /** Takes the pupil's sheet by photos, where the app can. */
  photograph?: (sheet: { itemId: ID; examID?: ID }) => Promise<void>;
  /** After the child was reminded, by the number in the classroom. */
  reminded?: (child: ID) => void;
}

export const homeworkOptions = featureOptions<HomeworkOptions>({
  openList: () => ({ title: '待完成作业', emptyText: '已完成所有作业~', withoutTerm: '无法获取当前学期，请到“所有作业”查看', load: getTermHomework }),
  wholeList: () => ({ isByClass: true, load: getClassHomework }),
  itemGroups,
  wantsSignature: true,
  boardType: 5,
});
