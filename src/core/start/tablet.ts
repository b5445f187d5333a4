import { ref } from 'vue';

/** True on the maker's own managed tablets. */
export const isCustomized = ref(false);
