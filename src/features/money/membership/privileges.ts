import { Cloud, ClipboardList, FileChartColumn, PlayCircle, Printer } from '@lucide/vue';
import type { Benefit } from '@/features/money/courseOffer/BenefitList.vue';

export const privileges: Benefit[] = [
  {
    icon: FileChartColumn,
    title: '校内学情分析报告推送',
    text: '周、月、期中、期末阶段性全学科学情报告以及个人专属考试分析报告定时推送',
  },
  {
    icon: ClipboardList,
    title: '全学科名师智能测评卷',
    text: '汇集同步训练与升学真题模考测评卷，全面诊断孩子知识掌握情况，针对性提升学习成绩',
  },
  {
    icon: PlayCircle,
    title: '全学科同步名师微课',
    text: '名师微课涵盖主流教材，满足学生课前预习、课后巩固学习的需求，并配套精选同步练习',
  },
  {
    icon: Printer,
    title: '错题本打印',
    text: '汇总学生错题、原题及举一反三练习题，并编辑成册，支持下载与重做，方便错题巩固',
  },
  {
    icon: Cloud,
    title: '专享私有学情云盘',
    text: '为家长、学生配置私人云端存储空间，无论在微信还是APP端，都可随时随地查看孩子学情',
  },
];
