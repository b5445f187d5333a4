import { ref } from 'vue';

/** True if the user came from a WeChat link. The appraisals screen then opens on the tab of received appraisals. */
export const formWeixin = ref(false);
