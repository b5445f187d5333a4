import { BookOpen, MonitorSmartphone, NotebookPen, PlayCircle, Signal } from '@lucide/vue';
import type { Presentation } from './CoursePresentation.vue';

/** Marketing texts for the score-raising course. */
export const scoreCourse: Presentation = {
  headline: '高考数学名师提分课程',
  text: '诊断、学习、练习、巩固，一套课程走完总复习',
  benefits: [
    { icon: MonitorSmartphone, title: '品牌管控学习机', text: '只用来学习，家长放心' },
    { icon: PlayCircle, title: '14万节同步微课', text: '哪里不会，就看哪一节' },
    { icon: Signal, title: '4G流量卡', text: '没有无线网络也能学' },
    { icon: BookOpen, title: '总复习课程教材', text: '与视频课程一一对应' },
    { icon: NotebookPen, title: '诊断练习册', text: '先找到薄弱点，再有重点地练' },
  ],
};
