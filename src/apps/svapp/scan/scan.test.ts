import { defineComponent, h } from 'vue';
import { expect, it, vi } from 'vitest';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { isCustomized } from '@/core/start/tablet';
import { $camera } from '@/device/camera';
import { openUrl } from '@/device/outside';
import { reviewCourseOptions } from '@/features/academy/reviewCourse/options';
import { openResource } from '@/kits/resources';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { currentChapter } from '../review/chapter';
import { useScanner } from './useScanner';

vi.mock('@/device/outside', async (original) => ({ ...(await original<object>()), openUrl: vi.fn() }));
vi.mock('@/kits/resources', () => ({ openResource: vi.fn(), $openResourceWeike: vi.fn() }));

reviewCourseOptions.choose({ comparedBy: 'beatUserRate' });

/** Simulates scanning a text, and returns what was opened or shown. */
async function scan(text: string | undefined, data?: object, checked?: object) {
  vi.mocked(openUrl).mockReset();
  vi.mocked(openResource).mockReset();
  vi.spyOn($camera, 'scan').mockResolvedValue(text);
  platform.answer('mapi/scan', { data });
  platform.answer('selvo/task/checkStatus', { data: checked });
  const go = fakeNavigation();
  let run!: () => Promise<unknown>;
  openScreen(
    defineComponent(() => {
      run = useScanner();
      return () => h('i');
    }),
  );
  void run();
  await vi.waitFor(() => expect(usePrompt().loadingText).toBe(''));
  await vi.dynamicImportSettled();
  return {
    urls: vi.mocked(openUrl).mock.calls,
    opened: vi.mocked(openResource).mock.calls.map(([{ itype }]) => itype),
    went: go.mock.calls.map(([state]) => state),
    tips: usePrompt().tips.map((tip) => tip.text),
    told: usePrompt().dialogs.map(({ title, body }) => [title, body]),
  };
}

it.each([
  ['abc', { code: 'abc', action: '0' }],
  ['["abc", 2]', { code: 'abc', action: '2' }],
  ['[abc]', { code: '[abc]', action: '0' }],
])('%s is looked up as %o', async (text, params) => {
  await scan(text, {});
  expect(platform.calls[0]!.params).toMatchObject({ ...params, scene: '0' });
});

it('sends no request if nothing was scanned', async () => {
  expect(await scan(undefined)).toMatchObject({ tips: [] });
  expect(await scan('[]')).toMatchObject({ tips: ['未扫描到信息'] });
  expect(platform.calls).toEqual([]);
});

const address = 'https://a.test/1';
it.each([
  ['an address', { rtype: '1', backlink: { url: address } }, { urls: [[address, true]] }],
  ['a script', { rtype: 2, sitelink: { url: 'javascript:alert(1)' } }, { urls: [], tips: ['资源地址无效，无法打开'] }],
  ['a picture', { rtype: 3, img: { url: address } }, { opened: ['pictures'] }],
  [
    'the URL within a text of unknown type',
    { rtype: 99, unknow: { text: `看 ${address}` } },
    { urls: [[address, true]] },
  ],
  ['a dialog for a text of unknown type', { rtype: 99, unknow: { text: '你好' } }, { told: [['文本', '你好']] }],
  [
    'the download dialog for an app without both images',
    { rtype: 100, apk: { url: 'https://a.test/x/zor.apk', imageUrl: 'a.png' } },
    { told: [['提示', '确定下载:zor.apk']] },
  ],
  ['nothing', null, { tips: ['未知二维码'] }],
])('a code opens %s', async (_, data, outcome) => {
  expect(await scan('x', data!)).toMatchObject(outcome);
});

it.each([
  [{ checkStatus: 0 }, { went: ['main.consolidationExercise'] }],
  [{ checkStatus: 66 }, { went: [], tips: ['您尚未获得该课程的使用权限'] }],
  [
    { checkStatus: 3, checkMsg: '课程已到期' },
    { went: [], told: [['提示', '课程已到期']] },
  ],
  [undefined, { went: [], tips: ['您尚未获得该课程的使用权限'] }],
])('opens a section only if the pupil has access: %o', async (checked, outcome) => {
  expect(await scan('x', { rtype: 42, review: { value: 1, tagID: 2 } }, checked)).toMatchObject(outcome);
});

it.each([
  [
    { rtype: 42, review: { value: 1, tagID: 2 } },
    { tagID: 2, scheduleID: 5 },
  ],
  [
    { rtype: 45, reviewMod: { value: 1, tagID: 2, type: 8 } },
    { tagID: '2', type: '8', taskScheduleID: '5' },
  ],
])("opens scanned content within the pupil's current chapter: %o", async (code, place) => {
  currentChapter.value = 5;
  platform.answer('rvsapi/totalReview/study', { data: {} });
  await scan('x', code, { checkStatus: 0 });
  const asked =
    platform.calls.find(({ route }) => route.endsWith('study'))?.params ??
    vi.mocked(useNavigation().go).mock.lastCall![1];
  expect(asked).toMatchObject(place);
});

it('opens no URLs in an external browser on a managed tablet', async () => {
  isCustomized.value = true;
  expect(await scan('x', { rtype: 99, unknow: { text: address } })).toMatchObject({
    urls: [],
    told: [['学习平板，暂不允许打开该链接', address]],
  });
  expect(await scan('x', { rtype: 1, backlink: { url: address } })).toMatchObject({ urls: [[address, false]] });
  isCustomized.value = false;
});
