/*
 * Journeys of a pupil through a test paper in Pluvo, from the list over the answer sheet to the
 * report. The first follows one paper through a reload, the upload of a photo, handing in and
 * self-scoring, and inspects the request that hands it in. The second checks that a finished paper
 * leads to its report even when the list could not be refreshed. Both start signed out and sign in
 * through the form.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a pupil answers a paper across a reload, scores the written answers and reads the report', async ({
  app,
  page,
}) => {
  test.slow();
  // Exact names keep, for example, 确定 from also matching 确定交卷.
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  /** The question on screen. Its neighbours are rendered too, but inert. */
  const question = page.locator('.page:not([inert])');
  await app.openSubApp('pluvo');
  await signInPupil(page, 'shenjiahe');
  await button('测评').click();
  await page.getByRole('tab', { name: '模拟卷' }).click();
  await page
    .getByRole('button', { name: /浙江省名校联盟/ })
    .first()
    .click();

  await expect(page.getByRole('heading', { name: '1 / 5' })).toBeVisible();
  // Choosing an option moves on to the next question by itself, as the heading below shows.
  await page.getByRole('button', { name: /^A/ }).first().click();
  await expect(page.getByRole('heading', { name: '2 / 5' })).toBeVisible();
  await button('答题卡').click();
  await expect(page.getByRole('heading', { name: '答题卡' })).toBeVisible();
  // Use `last()`, because the paper's last page has the same answer card and may be rendered off screen.
  await page.getByRole('button', { name: '第5题 未答' }).last().click();
  await question.getByRole('button', { name: '文字' }).click();
  await page.getByRole('textbox').fill('x < 2');
  await button('确定').click();
  const chooser = page.waitForEvent('filechooser');
  await question.getByRole('button', { name: '相册' }).click();
  await (await chooser).setFiles('sample-platform/files/answer-1.jpg');
  await button('完成').click();
  await expect(page.getByAltText('第2张图片')).toBeVisible();
  // A reload during the upload would interrupt it, so wait until it has finished.
  await expect(page.getByText('正在上传')).toBeHidden();

  // Wait for the draft, which is stored shortly after each change.
  await page.waitForTimeout(500);
  await page.reload();
  // Questions 1 and 5 are answered, so the paper reopens at 2, the first open one, although 5 was
  // last on screen.
  await expect(page.getByRole('heading', { name: '2 / 5' })).toBeVisible();
  await button('答题卡').click();
  await expect(page.getByRole('heading', { name: '答题卡' })).toBeVisible();
  await page.getByRole('button', { name: '第5题 已答' }).last().click();
  await expect(page.getByText('x < 2', { exact: true })).toBeVisible();

  const handedIn = page.waitForRequest(/saveAnswerExam/);
  await button('提交试卷').last().click();
  await button('确定交卷').click();
  // The body is a form whose field `data` holds the whole paper as JSON.
  const { exam, save, sceneID } = JSON.parse(new URLSearchParams((await handedIn).postData()!).get('data')!);
  // Index 1 is question 2, which was skipped and must be marked as unanswered. All five questions
  // are sent, not just the answered ones.
  expect([save, sceneID, exam.exercises.length, exam.exercises[1].noAnswerSave]).toEqual([1, 128, 5, 1]);
  // Text and photo are joined into one HTML answer, so the typed `<` must arrive escaped: x < 2
  // becomes x &lt; 2, followed by the image.
  expect(exam.exercises[4].items[0].answers[0].answer).toMatch(/^x &lt; 2<br><img src="http[^"]+\.jpe?g">$/);

  await button('开始自评').click();
  await question.getByRole('button', { name: '满分' }).click();
  await question.getByRole('button', { name: '提交评分' }).click();
  await expect(page.getByText('自评分完成！')).toBeVisible();
  await expect(page.getByRole('heading', { name: '测试报告' })).toBeVisible();
  // Going back skips the answer sheet and the self-scoring.
  await button('返回').first().click();
  await expect(page.getByRole('heading', { name: 'Pluvo' })).toBeVisible();
});

test('a paper handed in under a filter is not offered for answering again', async ({ app, page }) => {
  // Names given as strings match parts of a name here, so short ones such as 测评 need an anchored
  // pattern.
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const paper = button(/浙江省名校联盟/);
  const chooseYear = async (year: string) => {
    await button('选择年份').click();
    await page.getByRole('dialog').getByRole('button', { name: year }).click();
  };
  await app.openSubApp('pluvo');
  await signInPupil(page, 'shenjiahe');
  await button(/^测评$/).click();
  await page.getByRole('tab', { name: '模拟卷' }).click();
  await expect(paper).toBeVisible();
  // Computed from the clock: a run in 2026 chooses 2025年. The paper has to be listed under last
  // year for the next tap to find it.
  await chooseYear(`${new Date().getFullYear() - 1}年`);
  await paper.click();
  await button(/^A/).first().click();
  await button('答题卡').click();
  await button('提交试卷').last().click();
  await button('确定交卷').click();
  await expect(page.getByRole('heading', { name: '测试报告' })).toBeVisible();
  // If the row can't be refreshed on return, a tap must not open the answer sheet again.
  await app.disturb({ route: 'selvo/evaluation/getExamListByType', httpStatus: 500, times: 1 });
  await button('返回').first().click();
  // The refresh has failed, so this row may still look unanswered. The tap must open the report
  // anyway.
  await paper.click();
  await expect(page.getByRole('heading', { name: '测试报告' })).toBeVisible();
  await button('返回').first().click();
  await chooseYear('全部年份');
  // The failure applied to one request, so the list can load again and the row now names its
  // score.
  await expect(paper).toHaveAccessibleName(/\d分/);
  await paper.click();
  await expect(page.getByRole('heading', { name: '测试报告' })).toBeVisible();
});
