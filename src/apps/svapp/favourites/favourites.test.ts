import { expect, it, vi } from 'vitest';
import { favouritesOptions } from '@/features/academy/favourites/options';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import FavouritesPagerScreen from './FavouritesPagerScreen.vue';

it('shows the previous favourite after a removal, and returns to the list when none is left', async () => {
  favouritesOptions.choose({});
  const back = vi.fn();
  fakeNavigation({ back });
  platform.answer('selvo/study/exerFavoriteList', {
    data: {
      list: [
        { id: 1, text: '甲' },
        { id: 2, text: '乙' },
      ],
    },
  });
  platform.answer('selvo/passer/getExer', { data: { exercises: [{ id: 9, text: '题目', isFavorite: 1, item: [] }] } });
  platform.answer('selvo/study/exerFavorite');

  const { root, close } = openScreen(FavouritesPagerScreen, { id: '2' });
  const heart = () => root.querySelector<HTMLElement>('[aria-label=取消收藏]:not([disabled])');
  await vi.waitFor(() => expect(root.textContent).toContain('（2/2）'));
  await vi.waitFor(() => expect(heart()).not.toBeNull());
  heart()!.click();
  await vi.waitFor(() => expect(root.textContent).toContain('（1/1）'));
  expect(back).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(heart()).not.toBeNull());
  heart()!.click();
  await vi.waitFor(() => expect(back).toHaveBeenCalled());
  expect(
    platform.calls.filter(({ route }) => route === 'selvo/study/exerFavorite').map(({ params }) => params.eid),
  ).toEqual(['2', '1']);
  close();
});
