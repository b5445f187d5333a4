import { ref, type ObjectDirective } from 'vue';
import { hasNative } from '../native/channel';
import { useAppProfile, type SubApp } from '../profile';

const quietFor = 1000;

/** Resolves once the network is idle: no resource has finished loading for `quietFor` milliseconds. */
export const lineIdle = () =>
  new Promise<void>((resolve) => {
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

/** Sub-apps likely to be opened next, which `SubAppFrame` preloads. At most two, because more take too much memory. */
export const nextSubApps = ref<SubApp[]>([]);

async function expect(app: SubApp) {
  if (!useAppProfile().subApps.includes(app)) return;
  await lineIdle();
  nextSubApps.value = [app, ...nextSubApps.value.filter((other) => other !== app)].slice(0, 2);
}

const watched = new WeakMap<Element, IntersectionObserver>();

function unwatch(element: Element) {
  watched.get(element)?.disconnect();
  watched.delete(element);
}

/**
 * Directive for an element that opens a sub-app: once the element is visible, the sub-app is preloaded so
 * that it opens instantly. Does nothing in the native app, which has the files already.
 */
export const vPreloadApp: ObjectDirective<Element, SubApp | undefined> = {
  mounted(element, { value: app }) {
    if (!app || hasNative()) return;
    const observer = new IntersectionObserver((entries) => {
      if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
      unwatch(element);
      void expect(app);
    });
    observer.observe(element);
    watched.set(element, observer);
  },
  updated(element, binding, ...nodes) {
    if (binding.value === binding.oldValue) return;
    unwatch(element);
    vPreloadApp.mounted!(element, binding, ...(nodes as [never, never]));
  },
  unmounted: unwatch,
};
