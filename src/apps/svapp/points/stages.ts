/** The three stages of learning a knowledge point: a diagnosis, treatment (practice on the weak sub-points), and a final check. */
export enum Stage {
  diagnosis = 1,
  treatment,
  check,
}

export const stageNames: Record<number, string> = {
  [Stage.diagnosis]: '自主会诊',
  [Stage.treatment]: '对症治疗',
  [Stage.check]: '提分检测',
};

/** Performance levels from 1 (poor) to 4 (excellent). The pupil picks one before a diagnosis, and reports show one as the rating. */
export const levels = ['欠佳', '中等', '良好', '优秀'].map((name, index) => ({ id: index + 1, name }));

export enum Progress {
  open,
  running,
  done,
}
