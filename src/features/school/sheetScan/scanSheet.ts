import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, id, listOf, maybe, maybeId, RequestFailure, shape, type ID } from '@/core/requests';
import { useUser } from '@/core/session';
import { untilSignOut } from '@/core/storage';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { scanGuide } from '@/ui/camera/cameraGuide';
import { createSheetScan, type ScannedPaper, type SheetScan } from './sheetScan';

export const scannedPaper = shape({ exam: maybe(shape({ sourceExamID: maybeId, exercises: listOf(shape({ id })) })) });
export const paperItems = shape({
  topic: listOf(shape({ exercises: listOf(shape({ item: listOf(shape({ exerciseItemID: id })) })) })),
});

/** Loads the ids of the items that the paper has now. */
export const getItemIDs = async ({ request }: Classroom, examID: ID) =>
  dataOf(paperItems, await request.jsonp('class/getExam', { _host: 'CB_HOST', examID }))
    .topic.flatMap(({ exercises }) => exercises)
    .flatMap(({ item }) => item)
    .map(({ exerciseItemID }) => exerciseItemID);

/** Loads the ids of a homework paper and its exercises. Scanned cards are checked against these ids. */
export async function loadPaper({ request }: Classroom, examID: ID): Promise<ScannedPaper> {
  const { exam } = dataOf(scannedPaper, await request.jsonp('resource/examDetail', { examID }));
  if (!exam) throw new RequestFailure('silent');
  return { id: examID, sourceID: exam.sourceExamID, exerciseIDs: exam.exercises.map((exercise) => exercise.id) };
}

/** A scan in progress, with the homework task and the paper that it is for. */
export interface RunningScan {
  scan: SheetScan;
  classroom: Classroom;
  itemID: ID;
  examID: ID;
}

/** The scan ends on sign-out, so that its photos are deleted. */
export const runningScan = untilSignOut<RunningScan>(({ scan }) => scan.end());

export const isReviewing = () => useNavigation().state?.name === 'main.lookCard';

/** Scans the selected child's answer cards for a paper of a homework. */
export async function scanSheet({ itemID, examID }: { itemID: ID; examID: ID }) {
  if (!(await scanGuide())) return;
  const { alert, loading } = usePrompt();
  const load = async () => {
    const classroom = await getClassroom();
    return { classroom, paper: await loadPaper(classroom, examID) };
  };
  const found = await loading.toOpen(load().catch(() => undefined));
  if (!found) return alert({ title: '提示', body: '网络连接失败,请稍后再试!' });

  runningScan.value?.scan.end();
  const { classroom, paper } = found;
  const scan = createSheetScan({
    session: { ssk: useUser().user.ssk!, host: classroom.account.host!, from: 1 },
    paper,
    getItemIDs: (paperID) => getItemIDs(classroom, paperID),
    review: () => void (isReviewing() || useNavigation().go('main.lookCard', {}, { animate: false })),
    leave: () => void (isReviewing() && useNavigation().back()),
  });
  runningScan.value = { scan, classroom, itemID, examID };
  void scan.open();
}
