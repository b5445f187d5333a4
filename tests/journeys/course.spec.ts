/*
 * Covers a pupil's course in two journeys: a diagnosis that yields a study plan, and practice
 * within an existing plan. Both enter through `openCourse`, and `answer` works through a series of
 * exercises up to its report. Neighbouring exercises are rendered as well, so option taps go
 * through `exercise`, which picks the one that is not inert.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test, type App } from './app';

test.use({ signedInAs: 'nobody' });

/** The exercise on screen. Its neighbours are rendered too, but inert. */
const exercise = (page: Page) => page.locator('.page:not([inert])');
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

async function openCourse(app: App, page: Page) {
  await app.openSubApp('pluvo');
  await signInPupil(page, 'shenjiahe');
  await page.getByRole('button', { name: '课程', exact: true }).click();
}

/** Taps one of these options for each exercise, then opens the report. */
async function answer(page: Page, title: string, options: string[]) {
  // The number of options must equal the number of exercises, because it is part of the expected
  // heading: `['B', 'A', 'B']` waits for （1/3）, （2/3） and （3/3）. Waiting for the heading also
  // keeps a tap from landing on the previous exercise.
  for (const [index, option] of options.entries()) {
    await expect(heading(page, `${title}（${index + 1}/${options.length}）`)).toBeVisible();
    await exercise(page)
      .getByRole('button', { name: new RegExp(`^${option} `) })
      .click();
    // The button moves on to the next exercise, or opens the report after the last one.
    await button(page, /^(下一题|查看报告|看报告)$/).click();
  }
}

test('a pupil gets a study plan after taking a diagnosis', async ({ app, page }) => {
  await openCourse(app, page);
  await page.getByRole('tab', { name: '专题篇' }).click();
  await button(page, '立即诊断').click();
  await button(page, '开始诊断').click();
  await button(page, '答题卡').click();
  // Wait for the answer card screen first, because the paper's last page has the same buttons and is rendered off screen.
  await expect(heading(page, '答题卡')).toBeVisible();
  // No question has been answered, so the paper is handed in blank and confirmed in a second step.
  await button(page, '提交试卷').last().click();
  await button(page, '确定交卷').click();
  await expect(heading(page, '评估报告')).toBeVisible();
  await button(page, '返回').first().click();
  await button(page, '好的，知道了').click();

  await expect(page.getByText('L1 → L2')).toBeVisible();
  await button(page, /函数与导数综合/).click();
  await button(page, /学情评估/).click();
  await expect(heading(page, '学情评估（1/8）')).toBeVisible();
});

test('a pupil resumes the study plan, answers again after the server rejects an answer, and practises a weak point until it is mastered', async ({
  app,
  page,
}) => {
  test.slow();
  await openCourse(app, page);
  await button(page, '继续练习').click();
  await button(page, /变式训练/).click();
  // The refusal arrives 1.5 seconds late, so the pupil can already have moved on when it comes.
  await app.disturb({ route: 'rvsapi/totalReview/post', times: 1, delay: 1500, reply: { status: 1, msg: '系统繁忙' } });
  await answer(page, '变式训练', ['B', 'A', 'B']);
  // The refused answer brings the pupil back to the first exercise. Only that one is answered
  // again; the other two are passed with the next and report buttons.
  await expect(heading(page, '变式训练（1/3）')).toBeVisible();
  await exercise(page).getByRole('button', { name: /^B / }).click();
  await button(page, '下一题').click();
  await button(page, '下一题').click();
  await button(page, '查看报告').click();
  await expect(heading(page, '变式训练报告')).toBeVisible();
  await button(page, '返回').first().click();
  // Going back once returns from the report to the section, which now shows the practice's result.
  await expect(button(page, /变式训练.*得分率/)).toBeVisible();

  await button(page, '返回').click();
  await button(page, '学习全部课程').click();
  await button(page, /立体几何初步.*进行中$/).click();
  await button(page, /平行关系/).click();
  await expect(page.getByText('1/3')).toBeVisible();
  await button(page, /典型题型.*未掌握/).click();
  await button(page, '再练一次').click();
  // The practice has two exercises. Finishing it must raise the mastered count from 1/3 to 2/3,
  // checked below.
  await answer(page, '考点强化', ['B', 'A']);
  await expect(page.getByText('考点已掌握，比上一次练习提升了50.0%，继续保持！')).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByText('2/3')).toBeVisible();
});
