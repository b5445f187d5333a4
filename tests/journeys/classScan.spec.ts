/*
 * Scans a class's cards with a scripted scanner in place of the device, and gets them all uploaded
 * although one submission fails. The phone's plugins are replaced before the page opens, and the
 * teacher then signs in through the sub-app's own form.
 */
import { signInPupil } from '../../scripts/signIn';
import { openSchool } from '../../sample-platform/school/school';
import { answerCards } from '../answerCards';
import { scriptedScanner } from '../scriptedScanner';
import { expect, test } from './app';
import { putIntoPhone } from './phone';

test.use({ signedInAs: 'nobody' });

const classTest = 30101;

test('a teacher scans a class: an unknown pupil number is reported, and a failed upload is retried', async ({
  app,
  page,
  origin,
}) => {
  const [first, second] = answerCards(openSchool().sittings.get(classTest)!.paper, 2);
  // Gives six cards, both pages for each number in turn: 001, 001, 777, 777, 002, 002.
  const cards = ['001', '777', '002'].flatMap((studentID) => [first!, second!].map((card) => ({ ...card, studentID })));
  await putIntoPhone(
    page,
    `{
    ...(${scriptedScanner})(${JSON.stringify(cards)}),
    'FilePlugin.resolve': (path) => ({ name: path.split('/').pop(), nativeURL: path, localURL: '/files/answer-1.jpg' }),
    'FileTransferPlugin.upload': () => ({ response: '{"status":"ok","msg":"${origin}/files/answer-2.jpg"}' }),
  }`,
    { packageType: 0 },
  );
  await page.goto(`${origin}/module/zor/www/#/single/login`);
  await signInPupil(page, 'lizhiqiang');
  // Only one submission gets the 503, so pressing the upload button later can succeed.
  await app.disturb({ route: 'dsapi/sjob/submitExam2', httpStatus: 503, times: 1 });
  await page.getByRole('button', { name: '扫卷' }).click();
  await page.getByRole('button', { name: '八年级（3）班' }).click();
  await page.getByRole('button', { name: '不再提示' }).click();

  // Three numbers were scanned, but 777 does not count as a graded pupil.
  await expect(page.getByText('批改2人')).toBeVisible();
  await page.getByRole('button', { name: '上传试卷' }).click();
  await expect(page.getByText('答题卡已上传完毕!')).toBeVisible({ timeout: 20_000 });
  await page.getByRole('button', { name: '完成' }).click();
  await expect(page.getByRole('heading', { name: '班测记录' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: '扫卷' })).toBeVisible();
});
