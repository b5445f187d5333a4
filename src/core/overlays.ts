import { defineStore } from 'pinia';
import { markRaw, shallowReactive, type Component } from 'vue';
import { loadInSight } from './chunks/loadInSight';
import { showLoadFailure } from './chunks/showLoadFailure';
import { holdBackButton } from './navigation/backButton';

/**
 * How an overlay appears:
 * - `page` slides in from the right.
 * - `board` slides in from below.
 * - `sheet` is a bottom sheet over the dimmed screen.
 * - `photo` fades in.
 */
export type OverlayLook = 'page' | 'board' | 'sheet' | 'photo';

export interface Overlay {
  id: number;
  component: Component;
  props: Record<string, unknown>;
  look: OverlayLook;
  close: (result?: unknown) => void;
}

/** A component's properties, with its events as `onX`. */
type PropsOf<View> = View extends new () => { $props: infer Props extends object } ? Props : never;

/** Payload type of a component's `close` event. */
type ResultOf<View> = PropsOf<View> extends { onClose?: (result: infer Result) => unknown } ? Result : never;

let lastId = 0;

/**
 * Views that cover the whole app until they are closed: croppers, viewers, boards.
 * `OverlayHost` draws them and closes them when the screen below changes.
 */
export const useOverlays = defineStore('overlays', () => {
  const overlays = shallowReactive<Overlay[]>([]);
  /** Incremented when the user presses back or leaves the screen, which cancels the overlays that are still loading. */
  let turns = 0;

  /**
   * Loads a component and shows it over the app. Resolves with the payload of its
   * `close` event, or with undefined if the back key closed it.
   */
  async function open<View extends Component>(
    load: () => Promise<{ default: View }>,
    props?: PropsOf<View>,
    look: OverlayLook = 'page',
  ): Promise<ResultOf<View> | undefined> {
    const from = turns;
    const cancel = () => {
      turns++;
    };
    const loaded = await loadInSight(load, cancel).catch((error: unknown) => {
      if (from === turns) showLoadFailure(error);
    });
    if (from !== turns || !loaded) return undefined;
    return new Promise((resolve) => {
      const overlay: Overlay = {
        id: ++lastId,
        component: markRaw(loaded.default),
        props: props ?? {},
        look,
        close(result) {
          const index = overlays.indexOf(overlay);
          if (index < 0) return;
          overlays.splice(index, 1);
          release();
          resolve(result as ResultOf<View>);
        },
      };
      const release = holdBackButton('overlay', () => overlay.close());
      overlays.push(overlay);
    });
  }

  /** Like `open`, but as a bottom sheet, for pickers and short inputs. A tap outside closes it. */
  const openSheet = <View extends Component>(load: () => Promise<{ default: View }>, props?: PropsOf<View>) =>
    open(load, props, 'sheet');

  /** Closes all overlays and cancels those still loading. Called when the screen below changes. */
  function closeAll() {
    turns++;
    [...overlays].forEach((overlay) => overlay.close());
  }

  return { overlays, open, openSheet, closeAll };
});
