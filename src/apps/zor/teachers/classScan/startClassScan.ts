import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { untilSignOut } from '@/core/storage';
import { getItemIDs, loadPaper } from '@/features/school/sheetScan/scanSheet';
import { getClassroom } from '@/kits/pupil';
import { scanGuide } from '@/ui/camera/cameraGuide';
import { refuseOnIOS } from '../../photoScan/refuseOnIOS';
import type { ClassScan } from './classCards';
import { createClassScan } from './classScan';
import { loadStudents } from './students';
import type { ScanTarget } from './target';

export const classScan = untilSignOut<ClassScan>((scan) => scan.end?.());

const isChecking = () => useNavigation().state?.name === 'main.iasCorrectCheck';

/** Loads the students whose cards are expected and, for homework, the paper. */
export async function prepare(target: ScanTarget) {
  const classroom = await getClassroom();
  const [students, paper] = await Promise.all([
    loadStudents(classroom, target),
    target.itemID && target.examID ? loadPaper(classroom, target.examID) : undefined,
  ]);
  return { classroom, students, paper };
}

/**
 * Starts scanning answer cards for a class test, a homework item or an exam. From the
 * scanner, the teacher goes on to a screen that lists the scanned cards.
 */
export async function startClassScan(target: ScanTarget) {
  const { alert, loading } = usePrompt();
  if ((await refuseOnIOS()) || !(await scanGuide())) return;
  const found = await loading.toOpen(prepare(target).catch(() => undefined));
  if (!found) return alert({ title: '提示', body: '网络连接失败,请稍后再试!' });

  classScan.value?.end?.();
  const { classroom, students, paper } = found;
  const scan = createClassScan({
    target,
    students,
    paper,
    session: { ssk: useUser().user.ssk!, host: classroom.account.host!, from: 1 },
    getItemIDs: (paperID) => getItemIDs(classroom, paperID),
    review: () => void (isChecking() || useNavigation().go('main.iasCorrectCheck', {}, { animate: false })),
    leave: () => void (isChecking() && useNavigation().back()),
  });
  classScan.value = scan;
  void scan.more();
}
