import type { ObjectDirective } from 'vue';
import { hasNative } from '../native/channel';
import { useProfile, type SubApp } from '../profile';
import { subAppFolder } from './launchData';

const quietFor = 1000;
const fetched = new Set<SubApp>();

/** Resolves once nothing has arrived for a while. */
const lineIdle = () => new Promise<void>((resolve) => {
  const end = () => {
    observer.disconnect();
    resolve();
  };
  let timer = setTimeout(end, quietFor);
  const observer = new PerformanceObserver(() => {
    clearTimeout(timer);
    timer = setTimeout(end, quietFor);
  });
  observer.observe({ type: 'resource' });
});

/** Has the browser keep the files with which a sub-app begins. */
async function fetchAhead(app: SubApp) {
  if (fetched.has(app) || !useProfile().subApps.includes(app)) return;
  fetched.add(app);
  const folder = new URL(subAppFolder(app), document.baseURI);
  try {
    await lineIdle();
    const { ahead }: { ahead: string[] } = await import(/* @vite-ignore */ new URL('js/app.js', folder).href);
    await Promise.all(ahead.map((file) => fetch(new URL(file, folder), { priority: 'low' })));
  } catch {
    fetched.delete(app);
  }
}

const watched = new WeakMap<Element, IntersectionObserver>();

function unwatch(element: Element) {
  watched.get(element)?.disconnect();
  watched.delete(element);
}

/**
 * On what opens a sub-app: while it is in sight, the sub-app's first files are fetched,
 * so that it opens at once. A native app has them already.
 */
export const vOpens: ObjectDirective<Element, SubApp | undefined> = {
  mounted(element, { value: app }) {
    if (!app || hasNative()) return;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      unwatch(element);
      void fetchAhead(app);
    });
    observer.observe(element);
    watched.set(element, observer);
  },
  updated(element, binding, ...nodes) {
    if (binding.value === binding.oldValue) return;
    unwatch(element);
    vOpens.mounted!(element, binding, ...nodes as [never, never]);
  },
  unmounted: unwatch,
};
