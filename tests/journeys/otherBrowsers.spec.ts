/**
 * The browsers that this file runs the main flows in: the oldest supported
 * Chromium and Safari's engine. `npm run browsers` installs both.
 */
import { existsSync } from 'node:fs';
import { oldChromiumPath } from '../../scripts/oldChromium';
import { findProgram } from '../../scripts/programs';
import { expect, test as base, type App } from './app';
import { openOldChromium, openWebKit, type Tab } from './otherBrowsers';
import { User } from './user';

/**
 * Checked once while the tests are collected. WebKit counts as installed only if both its driver
 * and the virtual screen are found.
 */
const browsers = [
  { name: 'Chromium 80', isInstalled: existsSync(oldChromiumPath), open: openOldChromium },
  { name: 'WebKit', isInstalled: ['WebKitWebDriver', 'Xvfb'].every(findProgram), open: openWebKit },
];

/**
 * The consent and the switch to password login come first, because the form that `signIn` fills
 * appears after them. The agreement is pressed by selector.
 */
async function signInToMarevo(user: User, { origin }: App) {
  await user.tab.open(origin);
  await user.tap(/^同意$/, /^密码登录$/);
  await user.press('[name=agreement]');
  await user.signIn('13800138000');
}

async function signInToSubApp(user: User, { origin }: App, name: string, account: string) {
  // Of the sub-apps used here, svapp is opened at its login route and the others at their root.
  await user.tab.open(`${origin}/module/${name}/www/${name === 'svapp' ? '#/login' : ''}`);
  await user.signIn(account);
}

/** Paints the dots of the line charts magenta, and resolves with the width in pixels of the widest one in a screenshot. */
async function widestDot(tab: Tab) {
  // Magenta makes the dots easy to tell from the rest of the page, and scrolling brings them into
  // the screenshot.
  await tab.evaluate(`[...document.querySelectorAll('.first .dots')].forEach((dots) => {
    dots.style.stroke = '#f0f';
    dots.scrollIntoView({ block: 'center' });
  })`);
  // The screenshot is taken while this string is built, so after the painting above. Each pixel is
  // read as one 32-bit number with its bytes in little-endian order: opaque magenta, ff 00 ff ff,
  // becomes 0xffff00ff. Eight such pixels in a row give 8. Blended pixels at a dot's edge don't
  // match and end the run.
  return tab.evaluate(`(async () => {
    const image = Object.assign(new Image(), { src: 'data:image/png;base64,${await tab.screenshot()}' });
    await image.decode();
    const context = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height }).getContext('2d');
    context.drawImage(image, 0, 0);
    let [run, widest] = [0, 0];
    for (const pixel of new Uint32Array(context.getImageData(0, 0, image.width, image.height).data.buffer)) {
      run = pixel === 0xffff00ff ? run + 1 : 0;
      widest = Math.max(widest, run);
    }
    return widest;
  })()`);
}

for (const { name, isInstalled, open } of browsers) {
  // Each browser gets its own `test`, whose `user` fixture opens a new tab for every test.
  const test = base.extend<{ user: User }>({
    user: async ({}, use, testInfo) => {
      const tab = await open();
      await use(new User(tab));
      try {
        // The screenshot has to be taken before the tab closes. The `finally` closes the browser
        // even if the screenshot fails.
        if (testInfo.status !== 'passed')
          await testInfo.attach(name, {
            body: Buffer.from(await tab.screenshot(), 'base64'),
            contentType: 'image/png',
          });
      } finally {
        await tab.close();
      }
    },
  });

  test.describe(name, () => {
    test.skip(!isInstalled, `${name} is not installed`);
    test.use({ signedInAs: 'newcomer' });
    test.slow();

    test('a parent signs in, sees round dots in the chart on home, and hands in a homework', async ({ app, user }) => {
      await signInToMarevo(user, app);
      // The dots are painted again on each try, because the chart may not be drawn yet. Without
      // dots the width is 0, and with dots joined into a line it would exceed the upper limit.
      await expect(async () => {
        const width = await widestDot(user.tab);
        expect(width).toBeGreaterThan(4);
        expect(width).toBeLessThan(12);
      }).toPass({ timeout: 20_000 });

      await user.tab.open(`${app.origin}/#/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075`);
      await user.tap(/^第1题/, /^文字$/);
      await user.fill('textarea', '2x < 5');
      await user.tap(/^确定$/, /^返回$/, /^提交$/, /^确定$/);
      await user.sees(/交卷时间/);
      await user.tap(/^第1题/);
      // The `<` must come back as text and not be lost as markup.
      await user.sees(/2x < 5/);
    });

    test('a chat stays at its newest message after sending', async ({ app, user }) => {
      await signInToMarevo(user, app);
      await user.sees(/陈宇航/);
      await user.tab.open(`${app.origin}/#/main/tutor`);
      await user.tap(/周雅琴/);
      // Sixty lines make the message taller than the screen, so the chat has to scroll to show its
      // end.
      await user.fill('textarea', '好的\n'.repeat(60));
      await user.tap(/^发送$/);
      // Wait for the tutor's answer to follow the message.
      await user.sees(/(好的\s+){60}[^]*[，。]/);
      // How far the end of the messages lies below the visible room: 900.4 against 900 gives 0.4.
      // Less than one pixel counts as the end, which allows for fractions.
      const distanceFromEnd = `document.querySelector('.room .messages').getBoundingClientRect().bottom - document.querySelector('.room').getBoundingClientRect().bottom`;
      await expect.poll(() => user.tab.evaluate(distanceFromEnd)).toBeLessThan(1);
    });

    test('a teacher signs in to zor and assigns a homework', async ({ app, user }) => {
      await signInToSubApp(user, app, 'zor', 'lizhiqiang');
      await user.tap(/^布置作业$/, /^添加$/, /^习题$/);
      await user.press('[role=checkbox]');
      // The 1 in the button's name confirms that exactly the one exercise checked above was taken
      // over.
      await user.tap(/^生成试卷\(1\)$/, /^确定$/, /^作业对象/, /^八年级（3）班/, /^确定/, /^发布$/);
      await user.sees(/布置成功/);
    });

    test('a pupil signs in to Pluvo, Dremo and svapp, and sees each home', async ({ app, user }) => {
      // All three sign-ins use the same tab, one after the other, so each sub-app must show its
      // own login despite the previous one.
      for (const [subApp, account, text] of [
        ['pluvo', 'shenjiahe', /6\/11章/],
        ['dremo', 'chenyuhang', /1\/7章/],
        ['svapp', 'chenyuhang', /全等三角形的判定/],
      ] as const) {
        await signInToSubApp(user, app, subApp, account);
        await user.sees(text);
      }
    });
  });
}
