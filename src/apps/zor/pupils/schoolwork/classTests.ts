import type { ClassTestsOptions } from '@/features/school/classTests/options';

export const testsWork: ClassTestsOptions = {
  kinds: ['测试练习', '测试任务'],
  handedIn: '查看报告',
  opensUnpublished: true,
  daysHaveAllSubjects: true,
  times: (span) => ['scanExam/situation', { _host: 'CP_HOST', ...span }],
};
