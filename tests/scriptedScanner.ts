import type { ScannedCard } from '@/device/plugins/scannedCard';

/**
 * A reader of answer cards for `fakeDevice`: it finds these cards one after the other,
 * each once the last one was answered, and then hands in. `answers` are the buttons
 * tapped in its questions, the second one where nothing is said. Needs nothing from
 * outside, so that a journey can run it in its page.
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
