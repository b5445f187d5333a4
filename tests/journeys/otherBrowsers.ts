/** Drives the browsers that Playwright can't: Chromium 80 over the DevTools protocol, and the system's WebKit over WebDriver. */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer, type AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { expect } from '@playwright/test';
import { oldChromiumPath } from '../../scripts/oldChromium';

/** A browser tab that starts with empty storage. */
export interface Tab {
  /**
   * Don't rely on the page being loaded afterwards: Chromium answers once the navigation is under
   * way. Callers wait for what they need.
   */
  open(url: string): Promise<unknown>;
  /** Evaluates an expression in the page, and awaits it if it is a promise. */
  evaluate(expression: string): Promise<any>;
  /** Resolves with a PNG in Base64. */
  screenshot(): Promise<string>;
  close(): Promise<void>;
}

/**
 * `kill` returns false if the process is already gone. Waiting for its `exit` would then never
 * end.
 */
async function stop(child: ChildProcess) {
  if (child.kill()) await once(child, 'exit');
}

export async function openOldChromium(): Promise<Tab> {
  const flags = [
    '--headless',
    '--disable-gpu',
    '--disable-software-rasterizer',
    '--no-sandbox',
    '--no-zygote',
    '--disable-dev-shm-usage',
    '--remote-debugging-pipe',
  ];
  // With `--remote-debugging-pipe`, Chromium reads commands from file descriptor 3 and writes
  // replies to 4, hence the two extra pipes.
  const browser = spawn(oldChromiumPath, flags, { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] });
  const [input, output] = browser.stdio.slice(3) as [Writable, Readable];
  // A request's id is its index here, so a reply finds its resolver directly.
  const pending: ((reply: any) => void)[] = [];
  let unread = '';
  // Messages are JSON texts, each ended by a null character.
  output.setEncoding('utf8').on('data', (text: string) => {
    // A chunk can end in the middle of a message. The last piece after splitting is incomplete or
    // empty, so it waits for the next chunk.
    const messages = (unread + text).split('\0');
    unread = messages.pop()!;
    // Events have no id, find no resolver and are skipped.
    for (const reply of messages.map((message) => JSON.parse(message))) pending[reply.id]?.(reply);
  });

  async function send(method: string, params: object, sessionId?: string) {
    const { result, error } = await new Promise<any>((resolve) => {
      // `push` returns the new length, so the first request gets id 0. The resolver is stored
      // before the text is written, so no reply can come too early.
      input.write(`${JSON.stringify({ id: pending.push(resolve) - 1, method, params, sessionId })}\0`);
    });
    // Fails both for a refused command and for an expression that threw in the page.
    if (error || result.exceptionDetails) throw new Error(error?.message ?? result.result.description);
    return result;
  }

  const { targetId } = await send('Target.createTarget', { url: 'about:blank' });
  // `flatten` lets the tab's commands share this pipe, told apart by their `sessionId`.
  const { sessionId } = await send('Target.attachToTarget', { targetId, flatten: true });
  await send(
    'Emulation.setDeviceMetricsOverride',
    { width: 390, height: 844, deviceScaleFactor: 1, mobile: true },
    sessionId,
  );
  return {
    open: (url) => send('Page.navigate', { url }, sessionId),
    evaluate: async (expression) =>
      (await send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true }, sessionId)).result.value,
    screenshot: async () => (await send('Page.captureScreenshot', {}, sessionId)).data,
    close: () => stop(browser),
  };
}

async function freePort() {
  // Port 0 lets the system choose a free port. The server must close before the driver can listen
  // there.
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  await once(server.close(), 'close');
  return port;
}

export async function openWebKit(): Promise<Tab> {
  // WebKit has no headless mode, so it gets a virtual screen. Xvfb prints the number of the free display that it took.
  const screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1280x1024x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const display = String(await once(screen.stdout, 'data')).trim();
  const port = await freePort();
  // A new home directory for each tab is what makes its storage start empty.
  const home = mkdtempSync(join(tmpdir(), 'webkit-'));
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
    stdio: 'ignore',
    env: { PATH: process.env.PATH, HOME: home, DISPLAY: `:${display}` },
  });

  async function send(method: string, path: string, body?: object) {
    // Without a body, `JSON.stringify` gives undefined, which `fetch` accepts for GET.
    const response = await fetch(`http://127.0.0.1:${port}/${path}`, { method, body: JSON.stringify(body) });
    const { value } = await response.json();
    if (!response.ok) throw new Error(value.message);
    return value;
  }

  // The driver needs a moment before it listens, and `fetch` rejects until then.
  await expect(() => send('GET', 'status')).toPass();
  const session = `session/${(await send('POST', 'session', { capabilities: {} })).sessionId}`;
  await send('POST', `${session}/window/rect`, { width: 390, height: 900 });
  return {
    open: (url) => send('POST', `${session}/url`, { url }),
    // WebDriver awaits a returned promise. The expression must start on the same line as `return`,
    // or the script would return undefined.
    evaluate: (expression) => send('POST', `${session}/execute/sync`, { script: `return ${expression}`, args: [] }),
    screenshot: () => send('GET', `${session}/screenshot`),
    async close() {
      // Both processes are stopped even if ending the session fails. The home directory goes last,
      // when nothing writes to it any more.
      await send('DELETE', session).finally(() => Promise.all([driver, screen].map(stop)));
      rmSync(home, { recursive: true, force: true, maxRetries: 3 });
    },
  };
}
