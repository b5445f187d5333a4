/*
 * Plays a teacher who photographs four answer cards of one class, meeting an unknown pupil number
 * and a refused upload on the way. The prepared cards are consumed in order, and the counters on
 * screen tell how many pupils and cards have been taken and sent.
 */
import { signInPupil } from '../../scripts/signIn';
import { openSchool } from '../../sample-platform/school/school';
import { answerCards } from '../answerCards';
import { expect, test } from './app';
import { photographCards } from './phone';

test.use({ signedInAs: 'nobody' });

const classTest = 30101;

test("a teacher photographs a class's answer cards, checks the uploads and photographs one more", async ({
  app,
  page,
  origin,
}) => {
  // Pupil 001 gets both cards, 777 is not in the class, and 002 gets a single card that is kept
  // for the end.
  const [first, second] = answerCards(openSchool().sittings.get(classTest)!.paper, 2);
  const cards = [
    { ...first!, studentID: '001' },
    { ...first!, studentID: '777' },
    { ...second!, studentID: '001' },
    { ...first!, studentID: '002' },
  ];
  await photographCards(page, origin, cards);
  await page.goto(`${origin}/module/zor/www/#/single/login`);
  await signInPupil(page, 'lizhiqiang');
  await page.getByRole('button', { name: '拍卷' }).click();
  await page.getByRole('button', { name: '八年级（3）班' }).click();
  await page.getByRole('button', { name: '不再提示' }).click();
  await expect(page.getByText(/001,识别成功/)).toBeVisible();
  await page.getByRole('button', { name: '继续' }).click();
  await expect(page.getByText('本班级没有学号777的同学')).toBeVisible();
  // Set up after the first card is recognised, so the refusal hits 001's second card. The counter
  // then shows one pupil with 1 of 2 cards sent, leaving out 777.
  await app.disturb({ route: 'dsapi/sjob/submitExam2', reply: { status: 1, msg: '系统繁忙' }, times: 1 });
  await page.getByRole('button', { name: '继续' }).click();
  await expect(page.getByText('1人　上传1/2张')).toBeVisible();

  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('上传失败')).toBeVisible();
  await page.getByRole('button', { name: '继续扫描' }).click();
  await page.getByRole('button', { name: '继续' }).click();
  // Pupil 002's card went through, while the refused one is still waiting: 2 of 3.
  await expect(page.getByText('2人　上传2/3张')).toBeVisible();

  await page.getByRole('button', { name: '提交' }).click();
  await page.getByRole('button', { name: '上传试卷' }).click();
  await page.getByRole('button', { name: '完成' }).click();
  await expect(page.getByRole('heading', { name: '班测记录' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: '拍卷' })).toBeVisible();
});
