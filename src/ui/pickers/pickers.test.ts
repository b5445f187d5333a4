import { beforeEach, expect, it, vi } from 'vitest';
import { setNavigation, type Navigation } from '@/core/navigation';
import { formatDate } from '@/core/text/time';
import { useOverlays } from '@/core/overlays';
import { RequestFailure, requestSV } from '@/core/requests';
import { buildMonthGrid } from './monthGrid';
import { scrollSelect, type WheelOption } from './scrollSelect';

vi.mock('./WheelPicker.vue', () => ({ default: {} }));

const navigation = { current: undefined } as Navigation;
beforeEach(() => setNavigation(navigation));

/** Waits for the picker and selects options by name; cancels if no names are given. */
async function pick(...names: string[]) {
  const { overlays } = useOverlays();
  await vi.waitFor(() => expect(overlays).toHaveLength(1));
  let column = overlays[0]!.props.options as WheelOption[] | undefined;
  const chosen = names.map((name) => {
    const option = column!.find((entry) => entry.name === name)!;
    column = option.sub;
    return option;
  });
  if (names.length) expect(column, 'an empty wheel beside the last choice').toBeUndefined();
  overlays[0]!.close(names.length ? chosen : undefined);
}

it('picks an area, and caches the list after its first successful load', async () => {
  const ask = vi
    .spyOn(requestSV, 'jsonp')
    .mockRejectedValueOnce(new RequestFailure('reply', { status: 1, msg: '暂不可用' }))
    .mockResolvedValue({
      data: {
        area: {
          province: [
            {
              id: 33,
              title: '浙江省',
              city: [
                { id: 331, title: '杭州市', country: [{ id: 3312, title: '西湖区' }] },
                { id: 332, title: '嘉兴市' },
              ],
            },
            { id: 71, title: '台湾省', city: [] },
          ],
        },
      },
    });
  expect(await scrollSelect.city()).toBeUndefined();
  const cases = [
    [['浙江省', '杭州市', '西湖区'], 3312],
    [['浙江省', '嘉兴市', ''], 332],
    [['台湾省', '', ''], 71],
  ] as const;
  for (const [names, id] of cases) {
    const area = scrollSelect.city();
    await pick(...names);
    expect(await area).toEqual({ names, id });
  }
  expect(ask).toHaveBeenCalledTimes(2);
});

it.each([
  [['高中', '高二', '文科'], { names: ['高中', '高二', '文科'], gradeID: 11, trackID: 2 }],
  [['初中', '初三', ''], { names: ['初中', '初三', ''], gradeID: 9 }],
  [[], undefined],
])('picks a grade: %s', async (names, result) => {
  const grade = scrollSelect.grade();
  await pick(...names);
  expect(await grade).toEqual(result);
});

it('opens the grade picker at the school stage if the grade is unknown, so that 确定 gives no senior pupil the first grade', async () => {
  const grade = scrollSelect.grade(undefined, undefined, undefined, 4);
  await vi.waitFor(() => expect(useOverlays().overlays[0]?.props.chosen).toEqual([3]));
  await pick();
  await grade;
});

it('opens no picker if the user has left the screen meanwhile', async () => {
  const ask = vi.spyOn(requestSV, 'jsonp').mockImplementationOnce(async () => {
    Object.assign(navigation, { current: 'another screen' });
    return { data: { list: [{ id: 1, name: '工商银行' }] } };
  });
  expect(await scrollSelect.bank()).toBeUndefined();
  expect(ask).toHaveBeenCalled();
});

it.each([
  [2024, 8, '0826', '0930', 36],
  [2021, 1, '0201', '0307', 35],
  [2024, 4, '0429', '0602', 35],
])('builds the calendar grid of %i, month %i', (year, month, first, last, count) => {
  const days = buildMonthGrid(year, month);
  expect([formatDate(days[0]!, 'MMdd'), formatDate(days.at(-1)!, 'MMdd'), days.length]).toEqual([first, last, count]);
});
