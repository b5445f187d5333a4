import type { ClassroomHost } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';
import type { Params } from '@/core/requests';

export interface ClassTestsOptions {
  /** By their numbers. */
  kinds: string[];
  /** On tests that have been handed in. */
  handedIn?: string;
  /** A chosen day shows the tests of all subjects. */
  daysHaveAllSubjects?: boolean;
  /** Where the platform tells when there were tests. */
  times: (span: { starttime: number; endtime: number; type: number }) => [route: string, params: Params<ClassroomHost>];
}

export const classTestsOptions = featureOptions<ClassTestsOptions>({
  kinds: ['扫卷测试', '在线测试', '自主测试', '点阵测试'],
  times: ({ starttime, endtime }) => ['exam/situation', { _host: 'IAS_HOST', starttime, endtime }],
});
