import {
  BookOpenCheck,
  ChartNoAxesCombined,
  ClipboardCheck,
  Dumbbell,
  FileStack,
  Layers,
  PlayCircle,
  Search,
  Target,
} from '@lucide/vue';
import type { CourseName } from '@/features/money/checkout/products';
import type { Presentation } from './CoursePresentation.vue';
import { scoreCourse } from './scoreCourse';

interface Introduction extends Presentation {
  title: string;
}

/** Marketing texts for each of the academy's courses. */
export const introductions: Record<CourseName, Introduction> = {
  scoreCourse: {
    title: '数学Pluvo课程',
    ...scoreCourse,
  },
  mathClearance: {
    title: 'Querlo·赢',
    headline: '考点查补+考点强化，有效提分',
    text: '为小学、初中和高中的数学学习查漏补缺',
    benefits: [
      { icon: Search, title: '考点查补', text: '逐个考点检测，找出没有掌握的内容' },
      { icon: Dumbbell, title: '考点强化', text: '针对薄弱考点反复练习' },
      { icon: Layers, title: '大考复习', text: '从基础到专题，考前系统复习' },
      { icon: FileStack, title: '真卷模考', text: '用真实试卷检验学习成果' },
      { icon: Target, title: '题型练习', text: '掌握每种题型的解题方法' },
    ],
  },
  syncCourse: {
    title: '同步课程',
    headline: '跟着课本学，一课一练',
    text: '与孩子正在使用的教材同步',
    benefits: [
      { icon: PlayCircle, title: '名师同步微课', text: '课前预习，课后巩固' },
      { icon: BookOpenCheck, title: '分层同步练习', text: '由易到难，一步一步学会' },
      { icon: ClipboardCheck, title: '单元测评', text: '学完一个单元，及时检验' },
      { icon: ChartNoAxesCombined, title: '学习进度', text: '每一章学到哪里，一目了然' },
    ],
  },
};
