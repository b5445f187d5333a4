import { ref } from 'vue';

/** The phone number that the parent has typed, shared between the sign-in screens. */
export const typedPhone = ref('');
