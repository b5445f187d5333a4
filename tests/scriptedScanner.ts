import type { ScannedCard } from '@/device/plugins/scannedCard';

/**
 * A fake answer card scanner for `fakeDevice`. It reports `cards` one by one, each after the app has responded to the
 * last, and then submits. `answers` are the buttons to tap in its confirmation dialogs; the default is the second. Uses
 * nothing from outside the function, so that a journey can inject it into its page.
 */
export function scriptedScanner(cards: ScannedCard[], answers: number[] = []) {
  let takeAnswer = () => {};
  return {
    'IasPlugin.startScan': async function* scan() {
      for (const card of cards.splice(0)) {
        const answered = new Promise<void>((resolve) => {
          takeAnswer = resolve;
        });
        yield { type: 1, card };
        await answered;
      }
      return { type: 2, action: 2 };
    },
    'IasPlugin.sendEvent': (kind: number) => {
      if (kind === 1) takeAnswer();
    },
    'IasPlugin.confirm': () => answers.shift() ?? 2,
  };
}
