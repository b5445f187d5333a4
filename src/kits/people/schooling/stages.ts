/** The school stages' ids, the same on all platforms. An account has its own as `schoolTypeID`. */
export const enum SchoolStage {
  primary = 1,
  junior,
  senior,
}

export const stageNames: Record<number, string> = {
  [SchoolStage.primary]: '小学',
  [SchoolStage.junior]: '初中',
  [SchoolStage.senior]: '高中',
};
