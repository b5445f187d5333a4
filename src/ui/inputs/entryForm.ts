import { computed, provide, reactive, type InjectionKey } from 'vue';
import { isRunning } from '@/core/exclusive';

/** State that a form provides to its fields and buttons. */
export interface FormState {
  /** True while the form's content is being sent. It must not change then, because the changes would be lost. */
  readonly isBusy: boolean;
  /** True after the first submit attempt; from then on all fields show their errors. */
  wasTried: boolean;
}

export const formKey: InjectionKey<FormState> = Symbol('form');

/**
 * Locks the calling component's fields and buttons while `runExclusively` runs an action with this key,
 * also if an earlier visit to the form started it. `useDraft` does this for its forms.
 */
export const lockWhileRunning = (key: unknown) =>
  provide(formKey, reactive({ isBusy: computed(() => isRunning(key)), wasTried: false }));
