import { beforeEach, expect, it, vi } from 'vitest';
import { useAppState } from '@/core/launcher/appState';
import { usePrompt } from '@/core/prompt';
import { requestP, RequestFailure } from '@/core/requests';
import { useUser } from '@/core/session';
import { requestPV } from '@/kits/pupil';
import { scannedContent, videoOf } from '@/kits/resources/scannedContent';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { scannedAccount } from './contents';
import { openBindingCode, openCode } from './openCode';

let go: ReturnType<typeof fakeNavigation>;
const lookUp = vi.fn();
const goPluvo = vi.fn();

function signIn(child?: { schoolTypeID: number }) {
  useUser().loginEnd({ data: { uid: 1, children: child && [{ uid: 2, ssk: 'child', ...child }] } });
}

beforeEach(() => {
  for (const mock of [lookUp, goPluvo]) mock.mockReset();
  go = fakeNavigation();
  vi.spyOn(requestPV, 'jsonp').mockImplementation(lookUp);
  useAppState().goPluvo = goPluvo;
});

const refuse = (status: number, msg = '') => lookUp.mockRejectedValue(new RequestFailure('reply', { status, msg }));
const tips = () => usePrompt().tips.map(({ text }) => text);

it.each([
  [
    'the lesson in progress',
    { rtype: 27, course: { current: { url: 'b' }, list: [{ weike: [{ url: 'a' }] }] } },
    { url: 'b' },
  ],
  ['the first lesson', { rtype: 27, course: { list: [{ weike: [{ url: 'a' }, { url: 'b' }] }] } }, { url: 'a' }],
  ['a micro-lecture', { rtype: 26, weike: { url: 'c' } }, { url: 'c' }],
  ['a review', { rtype: 47, courseCatalog: { review: { url: 'd', name: '复习' } } }, { url: 'd', title: '复习' }],
  ['nothing for an empty course', { rtype: 27, course: {} }, undefined],
])('a content code plays %s', (_, content, video) => {
  expect(videoOf(scannedContent(content))).toEqual(video && { title: '', ...video });
});

it.each([
  [{ answerExamID: 5, status: 1, needToSelf: 1 }, 'main.stuTestSelf', { aeid: 5, view: 'answer' }],
  [{ answerExamID: 5, status: 1, needToSelf: 0 }, 'main.scanReport', { answerExamID: 5, type: 'parent' }],
  [{ answerExamID: 5, status: 0 }, 'main.do', { examID: 9, sceneID: 135, type: 'parent' }],
  [undefined, 'main.do', { examID: 9, sceneID: 135, type: 'parent' }],
])('a test with the record %j opens %s', async (hasRecord, state, params) => {
  signIn({ schoolTypeID: 2 });
  lookUp.mockResolvedValue({ data: { rtype: 7, diagnosis: { examID: 9, hasRecord } } });
  await openCode('试卷 1?a=b');
  expect(lookUp.mock.calls[0]![1]).toEqual({ code: '%E8%AF%95%E5%8D%B7%201?a=b' });
  expect(goPluvo).toHaveBeenCalledWith(state, { ...params, ssk: 'child' });
});

it.each([openCode, openBindingCode])(
  "an account's code opens the binding screen with the text unchanged (%o)",
  async (open) => {
    signIn();
    refuse(72);
    const scanned = vi.spyOn(requestP, 'jsonp').mockResolvedValue({ data: { scanTip: '关联' } });
    await open('孩子 1');
    expect(scanned.mock.calls[0]![1]).toMatchObject({ code: '孩子 1' });
    expect(scannedAccount.value?.scanTip).toBe('关联');
    expect(go).toHaveBeenCalledWith('main.qrCodeRelate', { code: '孩子 1' });
  },
);

it.each([
  [3, 0],
  [2, 1],
  [1, 1],
])('offers a course that was not bought: school stage %i opens offer type %i', async (schoolTypeID, type) => {
  signIn({ schoolTypeID });
  refuse(66);
  const opened = openCode('x');
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.find(({ text }) => text === '购买课程')!);
  await opened;
  expect(go).toHaveBeenCalledWith('main.buyIntroduce', { type });
});

it.each([
  ['a course', () => refuse(66)],
  ['a test', () => lookUp.mockResolvedValue({ data: { rtype: 7, diagnosis: { examID: 9 } } })],
])('without a child, scanning %s asks the parent to add one', async (_what, answer) => {
  signIn();
  answer();
  await openCode('x');
  expect(tips()).toEqual(['请添加孩子']);
});

it('openBindingCode rejects a content code', async () => {
  lookUp.mockResolvedValue({ data: { rtype: 26, weike: { url: 'c' } } });
  await openBindingCode('x');
  expect(tips()).toEqual(['扫描二维码无效']);
  refuse(66, '未购买');
  await expect(openBindingCode('x')).rejects.toThrow('未购买');
  expect(usePrompt().loadingText).toBe('');
});
