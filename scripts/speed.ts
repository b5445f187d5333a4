/**
 * Measures users' waiting times in the built app (`npm run build`) on a simulated slow phone and network.
 * Prints the median of five visits (or `--visits=N`), each starting with an empty cache.
 * The script fails if a time can't be measured. It doesn't fail on slow times, because they depend on the machine.
 */
import { parseArgs } from 'node:util';
import { chromium, type Page } from '@playwright/test';
import { builtPages } from '../sample-platform/builtPages.ts';
import { startPlatform } from '../sample-platform/platform.ts';
import { chromiumPath } from './chromium.ts';
import { agreed, fillSignIn, signIn as signInParent, signInPupil } from './signIn.ts';

const visits = Number(parseArgs({ options: { visits: { type: 'string', default: '5' } } }).values.visits);
const slow4G = { offline: false, latency: 150, downloadThroughput: 1.6e6 / 8, uploadThroughput: 750e3 / 8 };
const slowerCpu = 4;
const typingTime = 4000;
const lookingTime = 4000;

/** Returns the page's `performance.now()` at the moment when `holds` becomes true. */
async function timeOf(page: Page, holds: () => unknown) {
  const clock = await page.waitForFunction(`(${holds})() && performance.now()`, undefined, { polling: 'raf' });
  return clock.jsonValue() as Promise<number>;
}

const noteTaps = () =>
  document.addEventListener('click', () => Object.assign(window, { tapped: performance.now() }), { capture: true });
const tapTime = (page: Page) => page.evaluate(() => (window as unknown as { tapped: number }).tapped);

/** True once the account field can be tapped, with nothing covering it. */
const canType = () => {
  const field = document.querySelector('[name=account]');
  if (!field) return false;
  const { x, y, width, height } = field.getBoundingClientRect();
  return document.elementFromPoint(x + width / 2, y + height / 2) === field;
};

const showsHome = () =>
  location.hash.startsWith('#/main/home') && document.querySelector('[aria-label$="切换孩子"], nav');

const showsCharts = () =>
  [...document.querySelectorAll('main:not([inert]) [role=img]')].some((chart) => {
    if (!(chart instanceof HTMLCanvasElement)) return chart.querySelector('path, polyline, circle');
    const { data } = chart.getContext('2d')!.getImageData(0, 0, chart.width, chart.height);
    return data.some(Boolean);
  });

/**
 * True once a sub-app's home screen is visible. Hidden, preloaded frames don't count.
 * The check runs in the outer page, because a frame's `performance.now()` has a different origin.
 */
const showsSubApp = () =>
  [...document.querySelectorAll('iframe')].some(
    (frame) => frame.clientHeight && frame.contentDocument?.querySelector('nav'),
  );

const showsSubAppScreen = () =>
  [...document.querySelectorAll('iframe')].some(
    (frame) => frame.clientHeight && frame.contentDocument?.querySelector('.screen h1'),
  );

const showsRight = () => document.querySelector('.right .letter');
const showsSecond = () => {
  const page = document.querySelector('.van-swipe-item:nth-child(2) .page:not([inert])');
  return page && Math.abs(page.getBoundingClientRect().x) < 1;
};

const platform = await startPlatform({ pages: builtPages });
const browser = await chromium.launch({ executablePath: chromiumPath() });

async function newPhone() {
  // The measuring code is evaluated from strings, which the pages' Content-Security-Policy forbids.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, bypassCSP: true });
  await context.addInitScript(({ name, value }) => localStorage.setItem(name, value), agreed);
  return { context, page: await context.newPage() };
}

async function slowDown(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Network.emulateNetworkConditions', slow4G);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowerCpu });
}

async function visit() {
  const { context, page } = await newPhone();
  await slowDown(page);

  await page.goto(platform.origin, { waitUntil: 'commit' });
  const signIn = await timeOf(page, canType);
  await fillSignIn(page);
  await page.waitForTimeout(typingTime);
  await page.evaluate(noteTaps);
  await page.locator('[type=submit]').click();
  const home = await timeOf(page, showsHome);
  const charts = await timeOf(page, showsCharts);
  const tapped = await tapTime(page);

  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '陈诗涵' }).click();
  const tile = page.getByRole('button', { name: '进入课程' });
  await tile.waitFor();
  await page.waitForTimeout(lookingTime);
  await tile.click();
  const subApp = await timeOf(page, showsSubApp);
  const opened = await tapTime(page);
  await context.close();
  return { signIn, home: home - tapped, charts: charts - tapped, subApp: subApp - opened };
}

const control = (action: string, body = {}) =>
  fetch(`${platform.origin}/control/${action}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });

/** Signs a parent in, then throttles the CPU and the network. */
async function signedIn() {
  const { context, page } = await newPhone();
  await page.goto(platform.origin);
  await signInParent(page);
  await page.waitForURL(/main\/home/);
  await slowDown(page);
  return { context, page };
}

/** Measures how long the app takes to start for a parent who is already signed in, and then to open a study report. */
async function everyday() {
  const { context, page } = await signedIn();
  await page.waitForTimeout(lookingTime);
  await page.goto('about:blank');
  await page.goto(platform.origin, { waitUntil: 'commit' });
  const start = await timeOf(page, showsHome);
  await page.goto(`${platform.origin}/#/main/learningRecord`);
  const row = page.getByRole('button', { name: /生成/ }).first();
  await row.waitFor();
  await page.waitForTimeout(lookingTime);
  await page.evaluate(noteTaps);
  await row.click({ noWaitAfter: true });
  await page.waitForURL(/learningRecordDetail/);
  const report = (await timeOf(page, showsCharts)) - (await tapTime(page));
  await context.close();
  return { start, report };
}

/** Measures opening a sub-app from one of the main app's screens. */
async function openFrom(screen: string, tile: string) {
  const { context, page } = await signedIn();
  await page.goto(`${platform.origin}/#${screen}`);
  // Look for the tile on the screen that covers home, because home may have a tile of the same name.
  const button = page.locator('main[inert] + main').getByRole('button', { name: tile });
  await button.waitFor();
  await page.waitForTimeout(lookingTime);
  await page.evaluate(noteTaps);
  await button.click({ noWaitAfter: true });
  const time = (await timeOf(page, showsSubAppScreen)) - (await tapTime(page));
  await context.close();
  return time;
}

/** Measures a pupil's tap on an option in a practice, then the move to the next question. */
async function practise() {
  const { context, page } = await newPhone();
  const pluvo = `${platform.origin}/module/pluvo/www/`;
  await page.goto(pluvo);
  await signInPupil(page);
  await page.waitForURL(/main\/home/);
  const data = JSON.stringify({ examID: 1, aeid: 1, situation: [{ eid: 2101 }, { eid: 2102 }] });
  await page.goto(`${pluvo}#/main/exercises?${new URLSearchParams({ data, index: '0', module: '130' })}`);
  await page.locator('.option').first().waitFor();
  await page.waitForTimeout(1000);

  await slowDown(page);
  // Make the server never reply to the answer, because the app must show the result without waiting for it.
  await control('disturb', { route: 'selvo/passer/post', never: true });
  await page.evaluate(noteTaps);
  // Poll inside the page, because polling from this script takes longer than the time being measured.
  await page.evaluate(`(function look() {
    if ((${showsRight})()) window.answered = performance.now();
    else requestAnimationFrame(look);
  })()`);
  await page.locator('.option').first().click({ noWaitAfter: true });
  const answered = await page.waitForFunction(() => (window as unknown as { answered?: number }).answered);
  const answer = Number(await answered.jsonValue()) - (await tapTime(page));
  await page.getByRole('button', { name: '下一题' }).click({ noWaitAfter: true });
  const turn = (await timeOf(page, showsSecond)) - (await tapTime(page));
  await context.close();
  return { answer, turn };
}

/**
 * Records in the page when the next student's answer is shown, images included.
 * Measuring from this script would be too imprecise for so short a time.
 */
const noteNext = () => {
  const student = document.querySelector('.page:not([inert]) h2')!.textContent;
  const timer = setInterval(() => {
    const page = document.querySelector('.page:not([inert])')!;
    const isThere =
      page.querySelector('h2')!.textContent !== student &&
      Math.abs(page.getBoundingClientRect().x) < 1 &&
      [...page.querySelectorAll('img')].every(({ complete }) => complete);
    if (!isThere) return;
    clearInterval(timer);
    Object.assign(window, { next: performance.now() });
  }, 10);
};

/** Measures the time from a teacher scoring a student's last answer until the next student is shown. */
async function grade() {
  // Remove the scores given in the previous visit.
  await control('reset');
  const { context, page } = await newPhone();
  const zor = `${platform.origin}/module/zor/www/`;
  await page.goto(zor);
  await signInPupil(page, 'lizhiqiang');
  await page.waitForURL(/main\/home/);
  await page.goto(
    `${zor}#/main/teaHomeworkGradeDetail?eids=1003&classID=301&examID=801&assignmentItemID=5061&starts=1`,
  );
  const full = page.locator('.mark.full');
  await full.click();
  await page.waitForTimeout(lookingTime);
  await slowDown(page);
  await page.evaluate(noteTaps);
  await page.evaluate(noteNext);
  await full.click({ noWaitAfter: true });
  await page.waitForFunction(() => 'next' in window);
  const next = (await page.evaluate(() => (window as unknown as { next: number }).next)) - (await tapTime(page));
  await context.close();
  return { next };
}

const seconds = {
  signIn: { wanted: 1.1, text: 'until the sign-in can be used, on a first visit' },
  home: { wanted: 0.39, text: 'from the tap on "登录" to home' },
  charts: { wanted: 1, text: 'from the tap on "登录" to the charts' },
  start: { wanted: 1.4, text: 'from the everyday start to home' },
  report: { wanted: 0.6, text: 'from the tap on a study report to its charts' },
  subApp: { wanted: 0.85, text: 'from the tap on its tile to the home of Pluvo' },
  dremo: { wanted: 0.85, text: 'from the tap on its row to a screen of Dremo' },
  svapp: { wanted: 0.85, text: 'from the tap on its row to a screen of svapp' },
  zor: { wanted: 0.85, text: 'from the tap on its tile to a screen of zor' },
  answer: { wanted: 0.1, text: 'from the tap on an option to what was right' },
  turn: { wanted: 0.4, text: 'from the tap on "下一题" to the next question' },
  next: { wanted: 0.06, text: 'from the tap that scores an answer to the next student' },
};

const times: Record<keyof typeof seconds, number>[] = [];
for (let count = 0; count < visits; count++) {
  times.push({
    ...(await visit()),
    ...(await everyday()),
    dremo: await openFrom('/main/selvo', '考点强化'),
    svapp: await openFrom('/main/selvo', '考点查补'),
    zor: await openFrom('/main/buyIntroduce365', '同步微课'),
    ...(await practise()),
    ...(await grade()),
  });
}

console.log('wanted  measured');
for (const [name, { wanted, text }] of Object.entries(seconds)) {
  const sorted = times.map((time) => time[name as keyof typeof seconds] / 1000).sort((a, b) => a - b);
  const median = sorted[Math.floor(visits / 2)]!;
  console.log(
    `${wanted.toFixed(2)} s  ${median.toFixed(2)} s    ${text} (${sorted[0]!.toFixed(2)} to ${sorted.at(-1)!.toFixed(2)})`,
  );
}

await browser.close();
await platform.close();
