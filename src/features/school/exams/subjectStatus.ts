import { Role } from '@/core/session';
import { Release, releasedToParents } from '@/features/school/testResults/answeredPaper';
import type { Figure } from '@/ui/frame/FigureRow.vue';
import type { ExamInfo, ExamSubject, ExamTotals } from './exam';

const resultsAreThere = 3;

const hasAnswers = ({ aeid }: ExamSubject) => Number(aeid) > 0;
const isHandedIn = ({ answerExamStatus }: ExamSubject) => answerExamStatus === 1 || answerExamStatus === 4;

export const isReleased = ({ publicUserTypeMap }: ExamSubject) => publicUserTypeMap.includes(Role.parent);
export const releaseOf = ({ publicUserTypeObject }: ExamSubject) => releasedToParents(publicUserTypeObject);

/** Actions that a subject's card can offer, besides opening its result. */
export type SubjectAction = 'begin' | 'goOn' | 'lookAtAnswers' | 'handIn';

export interface SubjectStatus {
  /** Status text, shown when there is no score. */
  text?: string;
  /** Text of the score, the letter grade or both, depending on what the school has published to parents. */
  score?: string;
  /** Several figures, shown instead of a single score. */
  figures?: Figure[];
  action?: SubjectAction;
}

function scoreText(subject: ExamSubject): string | undefined {
  if (!isReleased(subject)) return undefined;
  const { myScore, myScoreGrade, isOnline } = subject;
  const release = releaseOf(subject);
  const grade = myScoreGrade || (isOnline ? '' : '--');
  const isGradeAlone = release === Release.grade || (release === Release.both && myScore === undefined);
  if (isGradeAlone) return grade || '--';
  if (release === Release.score) return String(myScore ?? '--');
  return release === Release.both ? [myScore, grade].filter((one) => one !== '').join(' / ') : undefined;
}

function scored(subject: ExamSubject): SubjectStatus {
  const score = scoreText(subject);
  return score ? { score } : { text: '暂未公布成绩' };
}

const marking = '已作答，正在批改试卷';

/** Returns the pupil's status or score in one subject of an exam, and the action to offer. */
export function subjectStatus(subject: ExamSubject, exam: Pick<ExamInfo, 'status'>): SubjectStatus {
  const { isOnline, submitStatus, correctStatus, stuSubmitStatus } = subject;
  const isOver = submitStatus === 2;
  if (!isOnline) {
    if (correctStatus) return scored(subject);
    return { text: isOver ? marking : '请在答题卡上作答' };
  }
  if (submitStatus === 0) return { text: '未开始' };
  const look: SubjectStatus = hasAnswers(subject) ? { action: 'lookAtAnswers' } : {};
  if (!isOver) {
    if (isHandedIn(subject)) return { text: '已交卷', ...look };
    return hasAnswers(subject) ? { text: '正在进行', action: 'goOn' } : { text: '正在进行', action: 'begin' };
  }
  if (isHandedIn(subject) && stuSubmitStatus) return { text: stuSubmitStatus === 1 ? '缺考' : '作弊' };
  if (isHandedIn(subject)) return correctStatus ? scored(subject) : { text: marking, ...look };
  if (hasAnswers(subject) && !correctStatus) return { text: '已作答，未交卷', action: 'handIn' };
  return exam.status === resultsAreThere ? scored(subject) : { text: '未交卷' };
}

const shown = (release: number | undefined, score?: number, grade?: string) => {
  if (release === Release.grade) return grade || '未设置';
  if (release === Release.score) return String(score);
  return release === Release.both ? `${score}/${grade || '未设置'}` : undefined;
};

/**
 * Returns the texts for the exam's total score ("总分") and comprehensive score ("综合得分"). Each is
 * included only if it is published to parents. Returns undefined if neither is.
 */
export function totalsOf(totals: ExamTotals) {
  const whole = totals.find(({ examinationRecordID }) => examinationRecordID === 0);
  if (!whole) return undefined;
  const release = whole.publicUserTypeObject.find(({ userTypeID }) => userTypeID === Role.parent);
  const { scoreComprehensive, scoreComprehensiveGrade } = whole;
  const comprehensive = scoreComprehensive === undefined ? undefined : Math.round(scoreComprehensive * 10) / 10;
  const values = {
    total: shown(release?.status, whole.myScore ?? 0, whole.scoreGrade),
    comprehensive:
      comprehensive === undefined && release?.comprehensiveStatus !== Release.grade
        ? undefined
        : shown(release?.comprehensiveStatus, comprehensive, scoreComprehensiveGrade),
  };
  return values.total || values.comprehensive ? values : undefined;
}
