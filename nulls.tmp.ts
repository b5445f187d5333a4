/*
 * Photographs the app's pages for two accounts while chosen routes return an overridden reply, and
 * logs uncaught page errors. Each account signs in with normal replies; only then are the
 * overrides registered and its list of paths visited. The platform must already be listening at
 * `origin`, because the overrides live in its memory, set and cleared through the control routes.
 */
import { chromium } from '@playwright/test';
import { chromiumPath } from './scripts/chromium.ts';
import { agreed, signInPupil } from './scripts/signIn.ts';
const origin = 'http://127.0.0.1:4320';
const [mode] = process.argv.slice(2);
/**
 * With the argument `null`, a reply succeeds but has null data. Any other argument, or none, gives
 * status 1 with a message and no `data` field.
 */
const reply = mode === 'null' ? { status: 0, data: null } : { status: 1, msg: '服务器开小差了' };
const browser = await chromium.launch({ executablePath: chromiumPath() });
const post = (p: string, b = {}) => fetch(`${origin}/control/${p}`, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(b) });
for (const [as, paths] of [['lizhiqiang', ['/main/home', '/main/systemMessage', '/main/systemLook/message-11', '/main/notice', '/main/noticeDetail/notice-1', '/main/noticeSend', '/main/class', '/main/classManage?classId=301', '/main/classManage/number?classId=301', '/main/classManage/subject?classId=301', '/main/classManage/intro?classId=301', '/main/contactDetail/3001', '/main/sendMsg?uid=3001&name=王慧', '/main/textbook', '/main/homeworkTalk?assignmentID=501&classID=301&type=4']],
  ['chenyuhang', ['/main/home', '/main/myInfo', '/main/setChild', '/main/myQrCode', '/main/homeworkTalk?assignmentID=501&classID=301&type=4']]] as const) {
  // Clear the overrides of the previous account, or this sign-in would run against them.
  await post('reset');
  const page = await browser.newPage({ viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true });
  page.on('pageerror', (e) => console.log('E', page.url().split('#')[1], String(e).slice(0, 300)));
  // An init script runs before the page's own scripts, so the value is stored when the login page
  // first reads it.
  await page.addInitScript(({ name, value }) => localStorage.setItem(name, value), agreed);
  await page.goto(`${origin}/module/zor/www/#/single/login`);
  await signInPupil(page, as);
  await page.waitForURL(/main\/home/);
  // These entries set no `times`, so they affect every later request to the routes until the next
  // reset.
  for (const r of ['news/listMsg', 'news/viewMsg', 'news/readMsg', 'message/homePage', 'message/view', 'class/getList', 'class/getMember', 'class/getInfo', 'class/getExistNumber', 'class/getSubjectBySchtype', 'class/getUserPositionMap', 'class/getUserInfo', 'system/getRelevance'])
    await post('disturb', { route: `dsapi/${r}`, reply });
  for (const r of ['teachingV3/message/question', 'tsapi/user/getTextbook', 'parents/user/GetBingCode']) await post('disturb', { route: r, reply });
  for (const path of paths) {
    // From one path to the next only the part after # changes, so the document isn't reloaded and
    // there is no load to wait for, hence the fixed pause.
    await page.goto(`${origin}/module/zor/www/#${path}`);
    await page.waitForTimeout(700);
    if (path === '/main/home') { await page.getByRole('button', { name: '消息' }).last().click(); await page.waitForTimeout(600); }
    // Each run of non-word characters becomes one underscore: `/main/classManage?classId=301`
    // gives `_main_classManage_classId_301`. The mode isn't in the name, so a run in the other
    // mode overwrites these images.
    await page.screenshot({ path: `/tmp/shots/checkmsg/${as}-${path.replace(/\W+/g, '_')}.png` });
  }
  await page.close();
}
await post('reset');
await browser.close();
