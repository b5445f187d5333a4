import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { mayPrint, printBooklet } from '@/kits/questions/booklet/booklet';
import { getWrongIDs } from './api';

/** Prints a booklet of the questions that the child got wrong in an exam. */
export async function printExam(
  classroom: Classroom,
  { aeid, subjectID, title }: { aeid?: ID; subjectID?: ID; title: string },
) {
  if (!mayPrint()) return;
  const { alert, loading } = usePrompt();
  const ids = await loading.toOpen(getWrongIDs(classroom, aeid));
  if (!ids.length) return alert({ title: '温馨提示', body: '本试卷成绩表现优异 ^_^\n暂无错题可下载', ok: '关闭' });
  const { uid, name, account } = classroom;
  await printBooklet({
    userID: uid,
    childName: name,
    host: account.host!,
    subject: title,
    subjectID,
    title,
    wrongIDs: ids.join(','),
    count: ids.length,
  });
}
