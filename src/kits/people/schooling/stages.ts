/** The kinds of schools, as every platform numbers them. */
export const stageNames: Record<number, string> = { 1: '小学', 2: '初中', 3: '高中' };
