import { expect } from '@playwright/test';
import type { Tab } from './otherBrowsers';

/**
 * Runs in the browser. Returns the first element that matches `selector` and `name`
 * and is neither covered nor disabled. Throws if there is none.
 */
function reachable(selector: string, name = /^/) {
  const element = [...document.querySelectorAll<HTMLElement>(selector)].find((candidate) => {
    if (
      candidate.closest('[inert], :disabled') ||
      !name.test((candidate.getAttribute('aria-label') ?? candidate.innerText).trim())
    )
      return false;
    candidate.scrollIntoView({ block: 'nearest' });
    const { x, y, width, height } = candidate.getBoundingClientRect();
    return candidate.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });
  if (!element) throw new Error(`No ${selector} named ${name} can be reached in: ${document.body.innerText}`);
  return element;
}

/** Taps, types and reads in a `Tab`. Each step is retried until its element is there, as Playwright's locators do. */
export class User {
  constructor(readonly tab: Tab) {}

  /** Taps the buttons or labels with these names, one after the other. */
  async tap(...names: RegExp[]) {
    for (const name of names) await this.press('button, label, [role=checkbox]', name);
  }

  press(selector: string, name?: RegExp) {
    return this.retry(`(${reachable})(${JSON.stringify(selector)}, ${name}).click()`);
  }

  fill(selector: string, value: string) {
    return this.retry(
      `Object.assign((${reachable})(${JSON.stringify(selector)}), ${JSON.stringify({ value })}).dispatchEvent(new Event('input'))`,
    );
  }

  async signIn(account: string) {
    await this.fill('[name=account]', account);
    await this.fill('[name=password]', 'Marevo2026');
    await this.press('[type=submit]');
  }

  sees(text: RegExp) {
    return expect
      .poll(() => this.tab.evaluate('document.body.innerText'), { intervals: [100], timeout: 20_000 })
      .toMatch(text);
  }

  private retry(expression: string) {
    return expect(() => this.tab.evaluate(expression)).toPass({ intervals: [100], timeout: 20_000 });
  }
}
