import { expect, test as base, type Browser, type BrowserContext, type BrowserContextOptions, type Page } from '@playwright/test';
import { builtPages } from '../../sample-platform/builtPages';
import type { Disturbance } from '../../sample-platform/control';
import { startPlatform } from '../../sample-platform/platform';
import { refusalHeader } from '../../sample-platform/refusal';
import { agreed, signIn } from '../../scripts/signIn';

/**
 * Who is signed in when a journey begins: a parent of the sample school, by phone
 * number; `nobody`; or, on the first start of all, a `newcomer`, who has yet to
 * agree to the terms.
 */
type Person = string;

type Storage = BrowserContextOptions['storageState'];

const control = (origin: string, action: string, body: unknown = {}) => fetch(`${origin}/control/${action}`, {
  method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body),
});

/** The built app over this worker's sample platform. */
export class App {
  constructor(readonly page: Page, readonly origin: string) {}

  /** Opens a screen by its address, such as "/main/notice"; without one, the app as from its icon. */
  open(path = '') {
    return this.page.goto(`${this.origin}/${path && `#${path}`}`);
  }

  /** Opens a sub-app by its own address. */
  openSubApp(name: string) {
    return this.page.goto(`${this.origin}/module/${name}/www/`);
  }

  /** Signs in by the form, as only the journeys of the sign-in need to. */
  async signIn(phone?: string, password?: string) {
    await this.open();
    await signIn(this.page, phone, password);
  }

  /** Tells the platform how the next calls of a route are to end. */
  disturb(disturbance: Disturbance) {
    return this.control('disturb', disturbance);
  }

  /** Sends an event over the push channel, as the platform's server does. */
  push(message: unknown, event = 'msg') {
    return this.control('push', { event, message });
  }

  /** Gives the sample school its first data back. Each journey begins so. */
  reset() {
    return this.control('reset');
  }

  private control(action: string, body?: unknown) {
    return control(this.origin, action, body);
  }
}

/** The gallery of components, over the same platform. */
export class Gallery extends App {
  override open(page = '') {
    return this.page.goto(`${this.origin}/gallery/#/${page}`);
  }
}

/** What the phone keeps after somebody has signed in. */
async function storageAfterSignIn(browser: Browser, origin: string, phone: string): Promise<Storage> {
  const page = await browser.newPage({ storageState: storageOfNobody(origin) });
  // However fast home is: what is kept knows no classroom account yet.
  await page.route(/GetBvUserInfoBySSK/, (route) => route.abort());
  await new App(page, origin).signIn(phone);
  await page.waitForURL(/main\/home/);
  const storage = await page.context().storageState({ indexedDB: true });
  await page.close();
  return storage;
}

const storageOfNobody = (origin: string) => ({
  cookies: [],
  origins: [{ origin, localStorage: [agreed] }],
});

interface WorkerFixtures {
  origin: string;
  storageOf: (person: Person) => Promise<Storage>;
}

export const test = base.extend<{ signedInAs: Person; refusals: void; app: App; gallery: Gallery }, WorkerFixtures>({
  signedInAs: ['13800138000', { option: true }],

  origin: [async ({}, use) => {
    const platform = await startPlatform({ pages: builtPages });
    await use(platform.origin);
    await platform.close();
  }, { scope: 'worker' }],

  storageOf: [async ({ browser, origin }, use) => {
    const kept = new Map<Person, Promise<Storage>>();
    await use((person) => {
      if (person === 'newcomer') return Promise.resolve(undefined);
      if (person === 'nobody') return Promise.resolve(storageOfNobody(origin));
      if (!kept.has(person)) kept.set(person, storageAfterSignIn(browser, origin, person));
      return kept.get(person)!;
    });
  }, { scope: 'worker' }],

  // Whatever page of the journey asks, a call that no route fits is a fault.
  refusals: [async ({ browser }, use) => {
    const refused = new Set<string>();
    const watch = (context: BrowserContext) => context.on('response', (response) => {
      const refusal = response.headers()[refusalHeader];
      if (refusal) refused.add(decodeURIComponent(refusal));
    });
    browser.on('context', watch);
    await use();
    browser.off('context', watch);
    expect([...refused], 'Calls that no route of the sample platform fits').toEqual([]);
  }, { auto: true }],

  storageState: async ({ signedInAs, storageOf, origin }, use) => {
    // Whom an earlier journey has signed out would be kept with a session that the next reset forgets.
    await control(origin, 'reset');
    await use(await storageOf(signedInAs));
  },

  app: async ({ page, origin }, use) => {
    const app = new App(page, origin);
    await app.reset();
    await use(app);
  },

  gallery: async ({ page, origin }, use) => {
    const gallery = new Gallery(page, origin);
    await gallery.reset();
    await use(gallery);
  },
});

export { expect };
