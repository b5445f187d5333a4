import { createApp, h, nextTick, reactive, type Component } from 'vue';
import { provideScreen, type OpenScreen } from '@/core/navigation';

/** Mounts a screen, or a component that needs one, as if the navigation had opened it. */
export function openScreen(component: Component, params: Record<string, string> = {}, props: object = {}) {
  const screen = reactive({ params, isVisible: true });
  const root = document.body.appendChild(document.createElement('div'));
  const app = createApp({
    setup() {
      provideScreen(screen as unknown as OpenScreen);
      return () => h(component, props);
    },
  });
  app.mount(root);
  const show = (isVisible: boolean) => {
    screen.isVisible = isVisible;
  };

  return {
    root,
    /** Simulates the screen being covered by another (false) or uncovered (true). */
    show,
    /** Simulates the user opening another screen and coming back. */
    async comeBack() {
      show(false);
      await nextTick();
      show(true);
      await nextTick();
    },
    close: () => app.unmount(),
    /** Types into the field of this name. */
    type(name: string, text: string) {
      const field = root.querySelector<HTMLInputElement>(`[name=${name}]`)!;
      field.value = text;
      field.dispatchEvent(new Event('input', { bubbles: true }));
    },
    submit: () => root.querySelector<HTMLElement>('[type=submit]')!.click(),
  };
}
