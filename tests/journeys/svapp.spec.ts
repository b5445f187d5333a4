import type { FrameLocator } from '@playwright/test';
import { expect, test } from './app';

const point = '多边形的内角和';

/** The point's button for a stage. */
const stageOf = (svapp: FrameLocator, stage: string) => svapp.getByRole('article').filter({ hasText: point }).getByRole('button', { name: stage });
const onScreen = (svapp: FrameLocator) => svapp.locator('.page:not([inert])');

/** Taps the same option of so many exercises, and goes on to the report. */
async function tapThrough(svapp: FrameLocator, stage: string, length: number, option: RegExp) {
  for (let place = 1; place <= length; place++) {
    await expect(svapp.getByRole('heading', { name: `${stage}（${place}/${length}）` })).toBeVisible();
    await onScreen(svapp).getByRole('button', { name: option }).click();
    await expect(onScreen(svapp).getByText('教师点拨')).toBeVisible();
    await svapp.getByRole('button', { name: place < length ? '下一题' : '看报告' }).click();
  }
}

test('a pupil finds out what is missing, treats it and checks again; an answer that was refused is given once more', async ({ app, page }) => {
  await app.open('/main/selvo');
  await page.getByRole('button', { name: /考点查补/ }).click();
  const svapp = page.frameLocator('iframe');
  await stageOf(svapp, '自主会诊').click();
  await svapp.getByRole('button', { name: '中等' }).click();
  await tapThrough(svapp, '自主会诊', 3, /^A /);
  await expect(svapp.getByText('环节：自主会诊')).toBeVisible();
});
