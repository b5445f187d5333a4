import { ref } from 'vue';

/** True if the user came from a WeChat link; the weekly appraisals then open on their second tab. */
export const formWeixin = ref(false);
