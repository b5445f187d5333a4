/** The three stages of a point: diagnosis, treatment of the weak parts, and a final check. */
export enum Stage { diagnosis = 1, treatment, check }

export const stageNames: Record<number, string> = { [Stage.diagnosis]: '自主会诊', [Stage.treatment]: '对症治疗', [Stage.check]: '提分检测' };

/** Levels, used both for the pupil's self-assessment and for a stage's rating. */
export const levels = ['欠佳', '中等', '良好', '优秀'].map((name, index) => ({ id: index + 1, name }));

export enum Progress { open, running, done }
