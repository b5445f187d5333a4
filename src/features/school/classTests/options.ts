import type { ClassroomHost } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';
import type { Params } from '@/core/requests';

export interface ClassTestsOptions {
  /** Names of the test kinds, indexed by `TestKind`. */
  kinds: string[];
  /** Status label of handed-in tests. */
  handedIn?: string;
  /** If true, a handed-in test can be opened even if the teacher has not published its answers yet. */
  opensUnpublished?: boolean;
  /** If true, choosing a day resets the subject filter to all subjects. */
  daysHaveAllSubjects?: boolean;
  /** Returns the route and parameters of the request that lists the days with tests, for the calendar. */
  times: (span: { starttime: number; endtime: number; type: number }) => [route: string, params: Params<ClassroomHost>];
}

export const classTestsOptions = featureOptions<ClassTestsOptions>({
  kinds: ['扫卷测试', '在线测试', '自主测试', '点阵测试'],
  times: ({ starttime, endtime }) => ['exam/situation', { _host: 'IAS_HOST', starttime, endtime }],
});
