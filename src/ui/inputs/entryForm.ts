import type { InjectionKey } from 'vue';

/** State that a form provides to its fields and its submit button. */
export interface FormState {
  isBusy: boolean;
  /** True after the first submit attempt; from then on all fields show their errors. */
  wasTried: boolean;
}

export const formKey: InjectionKey<FormState> = Symbol('form');
