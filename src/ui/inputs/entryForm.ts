import type { InjectionKey } from 'vue';

/** What a form tells the fields and the button inside it. */
export interface FormState {
  isBusy: boolean;
  /** From the first try to send it on, every field says what it lacks. */
  wasTried: boolean;
}

export const formKey: InjectionKey<FormState> = Symbol('form');
