/** Names of the school stages, by the ids that all platforms use. */
export const stageNames: Record<number, string> = { 1: '小学', 2: '初中', 3: '高中' };
