import type { ScannedCard } from '@/device/plugins/scannedCard';

/**
 * Returns native actions for `fakeDevice` that simulate the answer card scanner. It reports
 * `cards` one by one, waiting for the app's response to each, and then submits.
 * `answers` are the numbers of the buttons to tap in the scanner's confirmation dialogs; the default is 2.
 * The function must not refer to anything outside itself, because journeys inject its source into the browser.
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
