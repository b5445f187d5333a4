import { ref } from 'vue';

/** True when a link from the messaging app led here: the weekly appraisal then opens on its second tab. */
export const formWeixin = ref(false);
