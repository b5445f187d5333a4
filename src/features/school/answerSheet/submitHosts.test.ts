import { expect, it, vi } from 'vitest';
import { setNavigation, type Navigation } from '@/core/navigation';
import { useUser } from '@/core/session';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { getClassroom } from '@/kits/pupil';
import { platform } from '../../../../tests/platform';
import { examinationAppraise, loadSubmitHosts, selfAppraise, submitAnswers, teachAppraise } from './submitHosts';

let school = 0;

async function enter(hosts: object) {
  setNavigation({ state: { name: 'main.home' } } as Navigation);
  const bvinfo = { uid: 10, ssk: 'aa', host: `https://school${++school}.test` };
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: [{ uid: 1, ssk: 'a', bvinfo }] } });
  platform.answer('submitExam/getHost', { data: hosts });
  for (const route of ['', 'dsapi/sjob/submitExam2', 'teachingV3/stuhomework/selfAppraise']) platform.answer(route);
  return getClassroom();
}

const lastCall = () => {
  const { host, route, params } = platform.calls.filter((call) => call.route !== 'submitExam/getHost').at(-1)!;
  return [host, route, params.ssk];
};

it.each([
  ['https://answers.test', 'https://answers.test/ae/submit', ''],
  ['http://127.0.0.1:9000', 'http://127.0.0.1:9000/ae/submit', ''],
  // The session is never sent over plain HTTP or to an invalid URL.
  ['http://answers.test', undefined, 'dsapi/sjob/submitExam2'],
  ['answers', undefined, 'dsapi/sjob/submitExam2'],
  [null, undefined, 'dsapi/sjob/submitExam2'],
])('sends answers to the submit host %s only if that URL is safe', async (hwSubmitHost, host, route) => {
  const classroom = await enter({ hwSubmitHost, exSubmitHost: 'https://exams.test' });
  await loadSubmitHosts(classroom);
  await submitAnswers(classroom, AnswerSceneCode.homework, '{}');
  expect(lastCall()).toEqual([host ?? classroom.account.host, route, 'aa']);
});

it("a score goes to the score server, or to the school's own server if the submit hosts do not load in time", async () => {
  const classroom = await enter({ submitScoreHost: 'https://scores.test' });
  vi.useFakeTimers();
  platform.answer('submitExam/getHost', () => new Promise(() => {}));
  const sent = selfAppraise(classroom, 5, 2.5);
  await vi.advanceTimersByTimeAsync(3000);
  await sent;
  expect(lastCall()).toEqual([classroom.account.host, 'teachingV3/stuhomework/selfAppraise', 'aa']);
  vi.useRealTimers();
  platform.answer('submitExam/getHost', { data: { submitScoreHost: 'https://scores.test' } });
  await selfAppraise(classroom, 5, 2.5);
  expect(lastCall()).toEqual(['https://scores.test/student/selfScore', '', 'aa']);
  expect(platform.calls.at(-1)!.params).toMatchObject({ 'appraise[0][0][aexid]': '5', 'appraise[0][0][score]': '2.5' });
});

it.each([
  ['homework', teachAppraise, 'dsapi/job/teachAppraise', 'https://scores.test/teacher/correct'],
  ['an exam', examinationAppraise, 'dsapi/correct/submitScore', 'https://scores.test/teacher/examination/correct'],
])("a teacher's scores for %s go to the score server if there is one", async (_what, send, route, server) => {
  platform.answer(route);
  const own = await enter({});
  await send(own, { aexid: 5, score: 2 });
  expect(lastCall()).toEqual([own.account.host, route, 'aa']);
  await send(await enter({ submitScoreHost: 'https://scores.test' }), { aexid: 5, score: 2 });
  expect(lastCall()).toEqual([server, '', 'aa']);
});
