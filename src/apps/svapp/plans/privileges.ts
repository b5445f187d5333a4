import { BookOpenCheck, MessagesSquare, MonitorPlay, Unlock } from '@lucide/vue';
import { SchoolStage } from '@/core/session';
import type { Benefit } from '@/features/money/courseOffer/BenefitList.vue';

const courses: Record<number, string> = {
  [SchoolStage.primary]: '按教材单元编排的小学数学提分课程：先评估、再巩固、后检测，把每个单元学扎实。',
  [SchoolStage.junior]: '对准中考的数学提分课程：按章评估学情，补上薄弱小节，用综合测试检验成效。',
  [SchoolStage.senior]: '对准高考的数学提分课程：按章评估学情，逐个突破考点，用综合测试检验成效。',
};

interface Privilege extends Benefit {
  /** Further details, shown as a list. */
  points: string[];
}

/** Returns the benefits that all service plans have. The course's description depends on the school stage. */
export const privilegesFor = (schoolTypeID: number = SchoolStage.junior): Privilege[] => [
  {
    icon: BookOpenCheck,
    title: '专享提分课程',
    text: courses[schoolTypeID] ?? courses[SchoolStage.junior]!,
    points: [
      '每章从学情评估开始，只学没有掌握的内容',
      '题例学习、诊断练习、变式训练环环相扣',
      '每一章都有自己的学习成就',
    ],
  },
  {
    icon: Unlock,
    title: '全部考点开通',
    text: '考点查补和考点强化的全部考点不限次数学习。',
    points: ['自主会诊找出没学会的知识', '对症治疗逐个补上', '提分检测看到进步'],
  },
  {
    icon: MessagesSquare,
    title: '名师1对1辅导',
    text: '专属导师了解你的学情，随时解答疑问。',
    points: ['文字、图片、语音都可以提问', '每章学完都有导师点评', '导师根据学情布置任务'],
  },
  {
    icon: MonitorPlay,
    title: '海量名师微课',
    text: '重点、难点和典型例题，都有名师讲解。',
    points: ['每个知识点几分钟就能学完', '根据薄弱之处推荐', '可以反复观看'],
  },
];
