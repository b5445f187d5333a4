/** A point is diagnosed, treated where it is weak, and checked again. */
export enum Stage { diagnosis = 1, treatment, check }

export const stageNames: Record<number, string> = { [Stage.diagnosis]: '自主会诊', [Stage.treatment]: '对症治疗', [Stage.check]: '提分检测' };

/** How a pupil usually does, and how a stage was rated. */
export const levels = ['欠佳', '中等', '良好', '优秀'].map((name, index) => ({ id: index + 1, name }));

export enum Progress { open, running, done }
