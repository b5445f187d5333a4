import { alike, under, type Dialect } from './dialect';
import { orders } from './shared';

/** True if the id is absent or is a pupil's account id. Pluvo and Dremo must identify a pupil by account id, not by `uid`. */
const isAccount = (number?: string) => !number || Number(number) > 80_000;

const account = { lacks: ['classList', 'sex', 'syncWeikeExpire', 'vip.expire', 'postAddress.zipcode', 'userYear'] };

/** Fields that the items in practice replies lack. The apps derive an item's type from its questions, and get its videos only as URLs. */
const ofPractice = ['type', 'weike', 'ideaweike', 'question.points.text'];
const fresh = { lacks: ['exercises.coachingTexts', ...under('exercises.item', ofPractice)] };
const answered = { lacks: ['exercise.coachingTexts', ...under('exercise.item', ofPractice)] };
const ofPaper = ['weike', 'ideaweike', 'answerExerciseID'];

/** The dialect that Pluvo and Dremo share. Both send nearly all requests to the `course` server. */
export const courses: Dialect = {
  '*': { by: 'GET', at: 'course' },
  'shop/app/update': { by: 'POST', at: 'store' },

  'selvo/user/signin': { ...account, by: undefined },
  ...alike(account, 'selvo/user/signinBySsk', 'selvo/user/signinByUcToken', 'selvo/user/register'),
  'selvo/system/getRelevance': { tells: ['account', 'portraits'] },
  'selvo/user/addPost': { lacks: ['zipcode'] },
  'selvo/user/getServiceStatus': { tells: ['status'] },

  ...alike(
    { by: 'POST' },
    'selvo/evaluation/selfAppraises',
    'selvo/evaluation/saveAnswerExam',
    'selvo/assess/selfAppraise',
    'selvo/passer/post',
    'selvo/study/submitWrong',
    'selvo/study/submitAnalysis',
    'selvo/message/deleteStation',
    'selvo/user/savePlayRecord',
    'selvo/liveCourse/submitCourseComment',
    'selvo/liveCourse/editComment',
    'selvo/liveCourse/appraise',
  ),
  ...alike(
    { takes: ({ uid }) => isAccount(uid) },
    'selvo/interflow/index',
    'selvo/interflow/addTeacher',
    'selvo/interflow/more',
  ),
  'selvo/interflow/send': { by: 'POST' },
  'selvo/order/addOrder': { by: 'POST', tells: ['orderID', 'orderIDStr'], takes: ({ data }) => isAccount(data?.uid) },
  ...orders,

  ...alike(fresh, 'selvo/passer/getExer', 'selvo/study/getExer'),
  'selvo/passer/getExerResult': answered,
  'selvo/study/wrongDetail': {
    lacks: under('detail', ['coachingTexts', 'contentID', 'type', ...under('item', ofPractice)]),
  },
  ...alike(
    { lacks: under('topic.exercises.item', ofPaper) },
    'selvo/evaluation/examDetail',
    'selvo/evaluation/createTagExam',
  ),
  'selvo/evaluation/getAnswerExamDetail': { lacks: ['answerExamID'] },
  'selvo/evaluation/getScoreDetail': { lacks: ['records.end.scoreRate'] },
};
