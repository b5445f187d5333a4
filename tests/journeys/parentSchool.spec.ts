/*
 * Walks from the home of the parent school into its sections and back again. One section fails on
 * the first visit, which shows that the others still load. A table of roads then drives the taps
 * and the expected headings, and each road has to end where it began.
 */
import { expect, test } from './app';

// Reduced motion keeps the headlines and banners from rotating.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a parent reaches every section of the parent school from its home', async ({ app, page }) => {
  await app.disturb({ route: 'homecloud/get_audio', httpStatus: 500, times: 1 });
  await app.open('/main/home');
  const screen = page.locator('main:not([inert])');
  await page.getByRole('button', { name: '我', exact: true }).click();
  await screen.getByRole('button', { name: '家长学校' }).click();
  // A failed section doesn't affect the others.
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  await expect(screen.getByRole('heading', { name: '好书推荐' })).toBeVisible();
  await expect(screen.getByRole('heading', { name: '亲子故事' })).toBeHidden();
  // Leaving and entering again loads the sections anew. The failure was limited to one request, so
  // the stories are there for the roads below.
  await screen.getByRole('button', { name: '返回' }).click();
  await screen.getByRole('button', { name: '家长学校' }).click();

  const all = (title: string) =>
    screen.locator('header', { has: page.getByRole('heading', { name: title }) }).getByRole('button', { name: '全部' });
  const text = (name: string) => screen.getByRole('button', { name });
  // Each road alternates between a button to tap and the heading that must follow. The book road
  // has eight entries, so four taps.
  const roads = [
    [text('寒假里的亲子阅读'), '文章'],
    [text('孩子说“随便”的时候'), '热文资讯'],
    [all('直播课程'), '直播课程', text('考前怎样帮孩子减压'), '直播详情'],
    [text('八年级'), '八年级', text('如何陪孩子写作业'), '课程详情'],
    [all('亲子故事'), '故事列表', text('会发光的种子').last(), '故事详情'],
    [all('专家团队'), '专家团队', text('方启明'), '专家简介'],
    [
      all('好书推荐'),
      '书籍列表',
      text('青春期的悄悄话'),
      '书籍详情',
      text('立即阅读'),
      '书籍列表',
      text('听见孩子的情绪'),
      '听见孩子的情绪',
    ],
  ] as const;
  for (const road of roads) {
    for (let step = 0; step < road.length; step += 2) {
      await (road[step] as (typeof road)[0]).click();
      await expect(screen.getByRole('heading', { level: 1, name: road[step + 1] as string })).toBeVisible();
    }
    // Goes back once per tap, so the next road starts from the home of the parent school.
    for (let step = 0; step < road.length; step += 2)
      await screen.getByRole('button', { name: '返回', exact: true }).click();
  }
  await expect(screen.getByRole('heading', { level: 1, name: '家长学校' })).toBeVisible();
});
