import { defineStore } from 'pinia';
import { markRaw, shallowReactive, type Component } from 'vue';
import { BackPriority, holdBackButton } from './navigation/backButton';
import { showLoadFailure } from './parts/showLoadFailure';
import { usePrompt } from './prompt';

/** How it comes: a page from the right, a board from below, a sheet over the dimmed screen, a photo by fading in. */
export type OverlayLook = 'page' | 'board' | 'sheet' | 'photo';

export interface Overlay {
  id: number;
  component: Component;
  props: Record<string, unknown>;
  look: OverlayLook;
  backPriority: number;
  close: (result?: unknown) => void;
}

/** A component's properties, with its events as `onX`. */
type PropsOf<View> = View extends new () => { $props: infer Props extends object } ? Props : never;

/** What a component's `close` event carries. */
type ResultOf<View> = PropsOf<View> extends { onClose?: (result: infer Result) => unknown } ? Result : never;

let lastId = 0;

/**
 * Views that cover the whole app until they are closed: croppers, viewers, boards.
 * `OverlayHost` draws them and closes them when the screen below changes.
 */
export const useOverlays = defineStore('overlays', () => {
  const overlays = shallowReactive<Overlay[]>([]);
  /** How often the user has turned away from what was to open. */
  let turns = 0;

  /**
   * Covers the app with a component, loaded now. Resolves with what its `close`
   * event carries; with nothing after the back key. A component that wants the
   * back key for itself takes it with `useBackButton` at the same priority.
   */
  async function open<View extends Component>(
    load: () => Promise<{ default: View }>,
    props?: PropsOf<View>,
    backPriority: number = BackPriority.viewer,
    look: OverlayLook = 'page',
  ): Promise<ResultOf<View> | undefined> {
    const prompt = usePrompt();
    const from = turns;
    let endWait = () => {};
    const slow = setTimeout(() => {
      prompt.loading.show();
      const releaseWait = holdBackButton(BackPriority.loading, () => {
        turns++;
        endWait();
      });
      endWait = () => {
        releaseWait();
        prompt.loading.hide();
      };
    }, 100);
    const loaded = await load().catch((error: unknown) => {
      if (from === turns) showLoadFailure(error);
    });
    clearTimeout(slow);
    endWait();
    if (from !== turns || !loaded) return undefined;
    return new Promise((resolve) => {
      const overlay: Overlay = {
        id: ++lastId,
        component: markRaw(loaded.default),
        props: props ?? {},
        look,
        // What covers another view takes the key before it.
        backPriority: Math.max(backPriority, ...overlays.map((below) => below.backPriority)),
        close(result) {
          const index = overlays.indexOf(overlay);
          if (index < 0) return;
          overlays.splice(index, 1);
          release();
          resolve(result as ResultOf<View>);
        },
      };
      const release = holdBackButton(overlay.backPriority, () => overlay.close());
      overlays.push(overlay);
    });
  }

  /** The same from the lower edge, for pickers and short entries; a tap beside it closes it. */
  const openSheet = <View extends Component>(
    load: () => Promise<{ default: View }>,
    props?: PropsOf<View>,
    backPriority: number = BackPriority.picker,
  ) => open(load, props, backPriority, 'sheet');

  /** The screen below is left; what is still loading for it no longer opens. */
  function closeAll() {
    turns++;
    [...overlays].forEach((overlay) => overlay.close());
  }

  return { overlays, open, openSheet, closeAll };
});
