/*
 * Hands in a homework by scanning its answer cards in the main app, with a scripted scanner in
 * place of the camera. The cards come from the paper of the sample sitting, and one choice is
 * spoiled before they are passed to the scanner. The parent then confirms three times: the first
 * is stopped by the double mark, the second fails at the server, and the third is saved and its
 * content checked.
 */
import { openSchool } from '../../sample-platform/school/school';
import { answerCards } from '../answerCards';
import { scriptedScanner } from '../scriptedScanner';
import { expect, test } from './app';
import { putIntoPhone } from './phone';

/** Ids of a homework with a paper, and of that paper's sitting. */
const [homework, sitting] = [501, 5012];

test('a parent scans two answer cards, corrects a misread choice and hands them in', async ({ app, page }) => {
  const cards = answerCards(openSchool().sittings.get(sitting)!.paper, 2);
  // The misread item is taken from the second card, so the correction also shows that answers
  // beyond the first card are handled.
  const misread = cards[1]!.exam.exercises.flatMap(({ items }) => items).find(({ type }) => type === 1)!;
  // Marks the options at index 1 and 2, which are B and C. It must happen before `JSON.stringify`
  // below copies the cards into the script.
  misread.option = misread.optionsIDs.slice(1, 3);
  await putIntoPhone(
    page,
    `{
    ...(${scriptedScanner})(${JSON.stringify(cards)}),
    'FilePlugin.resolve': (path) => ({ name: path.split('/').pop(), nativeURL: path, localURL: '/files/answer-1.jpg' }),
    'ObjectStorePlugin.upload': () => ({ status: 0 }),
  }`,
  );
  await app.open(`/main/homeworkDetail?assignmentId=${homework}`);
  await page.getByRole('button', { name: '扫描答题卡提交' }).click();
  await page.getByRole('button', { name: '不再提示' }).click();
  await expect(page.getByText('批改2张答题卡')).toBeVisible();

  const confirm = page.getByRole('button', { name: '确定' }).last();
  await confirm.click();
  await expect(page.getByText('单选题只能选择一个答案,请先更正。')).toBeVisible();
  await page
    .getByRole('group')
    .filter({ has: page.locator('[aria-pressed=true] + [aria-pressed=true]') })
    .getByRole('button', { name: 'C' })
    .click();
  // The fault is set after the double mark is corrected and lasts for one request, so the next
  // confirmation goes through without scanning again.
  await app.disturb({ route: 'submitExam/saveAnswer', reply: { status: 1, msg: '系统繁忙' }, times: 1 });
  await confirm.click();
  await expect(page.getByText('提交试卷失败!')).toBeVisible();

  // This wait begins after the failed attempt, so it catches the repeated request and not the
  // first one.
  const saved = page.waitForRequest(/saveAnswer/);
  await confirm.click();
  // The form field `data[content]` holds the exam as JSON. In it, the misread item must have a
  // single mark, the id at index 2, which is C.
  const { exam } = JSON.parse(new URLSearchParams((await saved).postData()!).get('data[content]')!);
  const marks = exam.exercises
    .flatMap(({ items }: { items: { exerciseItemID: number; option: number[] }[] }) => items)
    .find(({ exerciseItemID }: { exerciseItemID: number }) => exerciseItemID === misread.exerciseItemID).option;
  expect(marks).toEqual([misread.optionsIDs[2]]);
  await expect(page.getByText('总题量')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: '扫描答题卡提交' })).toBeVisible();
});
