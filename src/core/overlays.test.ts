import { expect, it, vi } from 'vitest';
import { pressBack } from './navigation/backButton';
import { useOverlays } from './overlays';
import { usePrompt } from './prompt';

it.each([
  ['opens once it has loaded', () => {}, 1],
  ["doesn't open if the back key was pressed", pressBack, 0],
  ["doesn't open if the user has left the screen", () => useOverlays().closeAll(), 0],
])('a view that loads slowly %s', async (_, meanwhile, opened) => {
  vi.useFakeTimers();
  void useOverlays().open(
    () => new Promise<{ default: object }>((resolve) => setTimeout(() => resolve({ default: {} }), 2000)),
  );
  await vi.advanceTimersByTimeAsync(1000);
  expect(usePrompt().loadingText).toBe('正在加载');
  meanwhile();
  await vi.advanceTimersByTimeAsync(1000);
  expect(usePrompt().loadingText).toBe('');
  expect(useOverlays().overlays).toHaveLength(opened);
  useOverlays().closeAll();
});
