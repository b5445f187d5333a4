import { useNavigation } from '@/core/navigation';
import type { TestReportsOptions } from '@/features/academy/testResults/options';

/** Options of the test reports for parents. */
export const childReports: TestReportsOptions = {
  showPlan: () => useNavigation().go('main.base'),
  leaveNewReport: () => useNavigation().goIndex(),
};
