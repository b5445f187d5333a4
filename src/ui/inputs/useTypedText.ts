import { computed, ref, type Ref } from 'vue';

/**
 * Returns the text for a field to show. With `v-model.trim`, that is what was typed, as long as it trims to the model.
 * Showing the model would delete blanks and line breaks while the user types, and move the caret.
 */
export function useTypedText(model: Ref<string>, { trim }: { trim?: true }) {
  const typed = ref('');
  return computed({
    get: () => (trim && typed.value.trim() === model.value ? typed.value : model.value),
    set(text) {
      typed.value = text;
      model.value = text;
    },
  });
}
