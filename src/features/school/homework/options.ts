import { featureOptions } from '@/core/featureOptions';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Option } from '@/ui/choices/chooseOption';
import type { HomeworkDetail } from './detail';
import { itemGroups, type ItemGroup } from './items';
import {
  getClassHomework,
  getTermHomework,
  type ClassHomework,
  type ClassHomeworkQuery,
  type OpenHomework,
} from './lists';

/** Texts and loader for the list of unfinished homework. */
export interface OpenList {
  title: string;
  emptyText: string;
  /** Label of homework whose deadline has passed. */
  over?: string;
  /** Text shown when the school has no current term. */
  withoutTerm?: string;
  load: (classroom: Classroom, page: { uid: ID; start: number; len: number }) => Promise<OpenHomework[]>;
}

/** Loads a page of homework, and the subjects to filter by. */
type LoadHomework = (
  classroom: Classroom,
  query: ClassHomeworkQuery,
) => Promise<{ subjects: Option[]; homework: ClassHomework[] }>;

/** Settings for the list of all homework, which has a class filter. */
export interface WholeList {
  /** Loads the homework of one class. */
  load: LoadHomework;
  /**
   * Loads the homework of all classes, without `status`. If set, the filter starts at all
   * classes, and each row shows its deadline instead of the time left.
   */
  loadAll?: LoadHomework;
}

export interface HomeworkOptions {
  openList: () => OpenList;
  wholeList: () => WholeList;
  itemGroups: (homework: HomeworkDetail) => ItemGroup[];
  /**
   * If true, a homework has a button for the parent's signature. Its instructions are
   * then shown above the items and can be ticked off as done.
   */
  wantsSignature: boolean;
  /** The `type` code sent with message board requests: 5 in Marevo, 4 in zor. */
  boardType: 4 | 5;
  /** Labels of two buttons: one reminds the child of the homework, the other scans a printed answer sheet. */
  texts: { remind: string; scan: string };
  /** Lets the pupil hand in a printed sheet by photos. Omitted in apps without that feature. */
  photograph?: (sheet: { itemId: ID; examID?: ID }) => Promise<void>;
  /** Called after a reminder was sent, with the child's uid on the classroom platform. */
  reminded?: (child: ID) => void;
}

export const homeworkOptions = featureOptions<HomeworkOptions>({
  openList: () => ({
    title: '待完成作业',
    emptyText: '已完成所有作业~',
    withoutTerm: '无法获取当前学期，请到“所有作业”查看',
    load: getTermHomework,
  }),
  wholeList: () => ({ load: getClassHomework }),
  itemGroups,
  wantsSignature: true,
  boardType: 5,
  texts: { remind: '提醒孩子完成作业', scan: '扫描答题卡提交' },
});
