import { watch } from 'vue';
import { expect, it, vi } from 'vitest';
import { useOverlays } from '../overlays';
import { usePrompt } from '../prompt';
import { wait } from '../wait';
import { holdBackButton, pressBack } from './backButton';

it('the back key closes only what lies on top, and whoever waited for that goes on', async () => {
  const { alert, confirm, loading } = usePrompt();
  const { overlays, open, openSheet } = useOverlays();
  const ended: string[] = [];
  const view = async () => ({ default: {} });

  // Opened in another order than they are drawn in.
  void alert({ body: 'notice' }).then(() => ended.push('notice'));
  void confirm({ body: 'question' }).then((answer) => ended.push(`question ${answer}`));
  loading.show();
  watch(
    () => usePrompt().loadingText,
    () => ended.push('loading'),
    { once: true },
  );
  void open(view).then(() => ended.push('viewer'));
  await vi.waitFor(() => expect(overlays).toHaveLength(1));
  void openSheet(view).then(() => ended.push('sheet'));
  await vi.waitFor(() => expect(overlays).toHaveLength(2));
  const release = holdBackButton('screen', () => ended.push('screen'));

  for (const top of ['question false', 'notice', 'loading', 'sheet', 'viewer', 'screen']) {
    pressBack();
    await wait(0);
    expect(ended.splice(0)).toEqual([top]);
  }
  release();
});

it('a notice that blocks the back key ends only by its button, also if the app removes it', async () => {
  const { alert, dialogs } = usePrompt();
  const goOn = vi.fn();
  void alert({ body: '考试时间已经到了', blockBack: true }).then(goOn);
  pressBack();
  expect(dialogs).toHaveLength(1);
  dialogs[0]!.close();
  await wait(0);
  expect(goOn).not.toHaveBeenCalled();
});

it('after a back press, a late reply neither opens anything nor hides the next loading indicator', async () => {
  const { loading } = usePrompt();
  const opened = vi.fn();
  let reply = (_student: string) => {};
  const first = loading.toOpen(
    new Promise<string>((resolve) => {
      reply = resolve;
    }),
  );
  first.then(opened, opened);
  pressBack();
  await wait(0);
  expect(opened).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ kind: 'silent' }));
  expect(usePrompt().loadingText).toBe('');

  const sent = loading.during(wait(5));
  pressBack();
  let arrive = () => {};
  const next = loading.toOpen(new Promise<void>((resolve) => (arrive = resolve)));
  reply('沈嘉禾');
  await sent;
  await wait(0);
  expect(opened).toHaveBeenCalledTimes(1);
  expect(usePrompt().loadingText).not.toBe('');
  arrive();
  await next;
  expect(usePrompt().loadingText).toBe('');
  const back = vi.fn();
  const release = holdBackButton('app', back);
  pressBack();
  expect(back).toHaveBeenCalled();
  release();
});
