/*
 * Plays a recorded lesson and checks that it is marked as finished, at once and after a reload,
 * although the first request to record this fails.
 */
import { expect, test } from './app';

test('a watched recording is marked as finished, even if the first request to record that fails', async ({
  app,
  page,
}) => {
  await app.disturb({ route: 'selvo/liveCourse/joinCourse', httpStatus: 500, times: 1 });
  await app.open('/main/courseLive');
  // Accepts 23 or 24 minutes, because the clock may pass a minute while the page loads.
  await expect(page.getByRole('button', { name: /进入教室（距离上课还有2[34]分钟）/ })).toBeVisible();
  await expect(page.getByText('体验课程')).toBeHidden();
  const lesson = page.getByRole('button', { name: /^反比例函数的面积问题/ });
  await expect(lesson.getByRole('img', { name: '已完成' })).toHaveCount(0);
  await lesson.click();
  await page.locator('video').evaluate((video: HTMLVideoElement) => video.play());
  // The failed first reply does not satisfy `ok()`, so this resolves only when a later request
  // succeeds.
  await page.waitForResponse((response) => response.url().includes('joinCourse') && response.ok());
  await page.goBack();
  await expect(lesson.getByRole('img', { name: '已完成' })).toBeVisible();
  await page.reload();
  await expect(lesson.getByRole('img', { name: '已完成' })).toBeVisible();
});
