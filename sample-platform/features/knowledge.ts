/*
 * Reports how well pupils master the knowledge points of a paper. Handlers collect submitted
 * answer records, `treeOf` turns them into a tree of rates, and `withLessons` walks it
 * recursively, adding a lesson to points below 70, so 69 gets one and 70 doesn't. Teachers'
 * comments are kept per `aeid` and returned with that paper's tree.
 */
import type { knowledgeTree } from '@/features/school/knowledgeDiagnosis/api';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { classRecords, recordOf, recordWith, type AnswerRecord } from '../school/answers';
import { treeOf } from '../school/knowledge';
import type { School } from '../school/school';
import type { Reply, Routes } from '../types';

type Tree = ReturnType<typeof treeOf>;

/** Adds a recommended lesson to each weak knowledge point of the tree. */
const withLessons = (tree: Tree): NonNullable<Reply<typeof knowledgeTree>['data']> =>
  tree.map(({ name, rate, child }, index) => ({
    name,
    rate,
    weike:
      rate < 70
        ? [{ id: 7000 + index, title: `${name} 重点讲解`, url: '{origin}/files/lesson.mp4', duration: 12 }]
        : [],
    child: withLessons(child) as never,
  }));

/**
 * Without records there is nothing to rate, so status 3 is returned in place of an empty tree.
 */
function diagnosisOf(records: AnswerRecord[], diagnosis?: string): Reply<typeof knowledgeTree> {
  return records.length ? { data: withLessons(treeOf(records)), diagnosis } : { status: 3, msg: '尚未有学生提交试卷' };
}

const sittingWith = (school: School, { scanExamID, examinationRecordID }: Record<string, unknown>) =>
  school.sittings.get(Number(scanExamID ?? examinationRecordID));
/**
 * Wraps the record in a list for `diagnosisOf`; a missing or unsubmitted one gives an empty list
 * and so ends in status 3.
 */
const submitted = (record?: AnswerRecord) => (record?.state === 'submitted' ? [record] : []);

const ofClass = schoolRoute((_uid, { school, params }) => {
  const sitting = sittingWith(school, params);
  return diagnosisOf(sitting ? classRecords(school, sitting) : []);
});

/** Teachers' written comments on answered papers, by `aeid`. */
const words = (school: School) => school.feature('teachersWords', () => ({}) as Record<number, string>);

/** Routes for the mastery of a paper's knowledge points. */
export const routes: Routes = {
  'evaluation/stat/studentKnowledgeRate': schoolRoute((uid, { school, params }) => {
    // An `aeid` identifies one pupil's paper directly and takes precedence over the sitting. The
    // standard comment applies until one is saved; a saved empty text is kept.
    if (params.aeid)
      return diagnosisOf(
        submitted(recordWith(school, Number(params.aeid))),
        words(school)[params.aeid] ?? '基础题完成得很好。\n综合题先画图，再列式。',
      );
    const sitting = sittingWith(school, params);
    // A `uid` in the request selects that pupil; without one, or with 0, the caller's own record
    // is used.
    return diagnosisOf(submitted(sitting && recordOf(school, sitting, Number(params.uid) || uid)));
  }),
  'tms/diagnosis/saveReport': teacherRoute((_uid, { school, params }) => {
    words(school)[params.aeid] = params.text;
    return {};
  }),
  'evaluation/stat/classKnowledgeRate': ofClass,
  'evaluation/stat/schoolKnowledgeRate': ofClass,
};
