import { ref } from 'vue';

/** The number that the parent has typed, for the next screen of the sign-in. */
export const typedPhone = ref('');
