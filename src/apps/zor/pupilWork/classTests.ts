import type { ClassTestsOptions } from '@/features/classTests/options';
import { childAsked } from './whose';

export const testsWork: ClassTestsOptions = {
  kinds: ['测试练习', '测试任务'],
  handedIn: '查看报告',
  wanted: childAsked,
  times: (span) => ['scanExam/situation', { _host: 'CP_HOST', ...childAsked(), ...span }],
};
