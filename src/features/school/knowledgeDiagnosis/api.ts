import {
  listOf,
  maybeId,
  maybeNumber,
  number,
  RequestFailure,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const point = {
  name: text,
  /** Mastery of the knowledge point, in percent. */
  rate: number,
  /** Short video lectures on this knowledge point. */
  weike: listOf(shape({ id: maybeId, title: text, url: text, duration: maybeNumber, thumb: text })),
};
const detail = shape(point);
const part = shape({ ...point, child: listOf(detail) });

export const knowledgeTree = listOf(shape({ ...point, child: listOf(part) }));
export type KnowledgeNode = Clean<typeof detail> & { child?: KnowledgeNode[] };

const answered = shape({ data: knowledgeTree, diagnosis: text });

/** Identifies whose results are diagnosed, and in which test or exam. Taken from the screen's URL parameters. */
export interface DiagnosisSubject {
  /**
   * Selects the kind of diagnosis:
   * - undefined: a whole class or school
   * - 1: one answered paper, whose `aeid` is in `id`
   * - any other value: the pupil with this uid, in an exam
   */
  uid?: ID;
  id?: ID;
  classID?: ID;
  from?: string;
}

export const isAnsweredPaper = ({ uid }: DiagnosisSubject) => sameId(uid, 1);

function routeOf(subject: DiagnosisSubject): [route: string, params: Record<string, unknown>] {
  const { uid, id, classID, from } = subject;
  if (isAnsweredPaper(subject)) return ['stat/studentKnowledgeRate', { aeid: id }];
  if (uid) return ['stat/studentKnowledgeRate', { uid, examinationRecordID: id }];
  const occasion = from === '班测' ? { scanExamID: id } : { examinationRecordID: id };
  return classID ? ['stat/classKnowledgeRate', { classID, ...occasion }] : ['stat/schoolKnowledgeRate', occasion];
}

/** Messages that explain why there is no diagnosis yet, by the reply's status. */
const reasons: Record<number, { title: string; text: string }> = {
  2: { title: '我们正在为您出知识点诊断报告，', text: '可能需要几分钟，请稍后打开......' },
  3: { title: '尚未有学生提交试卷，', text: '无法进行知识点诊断' },
};
const noPoints = { title: '噢，抱歉！由于试卷的试题未关联知识点，所以无法为您提供知识点诊断报', text: '' };

export interface Diagnosis {
  points: KnowledgeNode[];
  /** The teacher's comment, as plain text. */
  comment: string;
  /** If there is no diagnosis, the message that explains why. It is shown instead of the knowledge points. */
  reason?: { title: string; text: string };
}

export const saveWords = ({ request }: Pick<Classroom, 'request'>, aeid: ID | undefined, words: string) =>
  request.post('diagnosis/saveReport', { _host: 'TMS_HOST', text: words, aeid });

export async function getDiagnosis(
  { request }: Pick<Classroom, 'request'>,
  subject: DiagnosisSubject,
): Promise<Diagnosis> {
  const [route, params] = routeOf(subject);
  try {
    const { data, diagnosis } = answered(await request.jsonp(route, { _host: 'E_HOST', ...params }));
    return { points: data, comment: diagnosis, reason: data.length ? undefined : noPoints };
  } catch (error) {
    const reason = error instanceof RequestFailure && reasons[error.status ?? 0];
    if (!reason) throw error;
    return { points: [], comment: '', reason };
  }
}
