/*
 * Describes the requests and replies of one app as a table from route to entry. The `*` entry
 * makes GET the default method, and single routes override it with POST or with `undefined`. Field
 * lists that several replies have in common are constants here, placed below a parent field by
 * `under` and given to several routes by `alike`. `tells` and `lacks` choose the fields of a
 * reply, and `calls` gives a field its new name.
 */
import { alike, under, type Dialect } from './dialect';

/** In svapp's sign-in replies, the session key is inside `data`. */
const signedIn = {
  calls: { '^ssk': 'data.ssk' },
  lacks: ['account', 'realName', 'bvssk', 'uid', 'syncWeikeExpire', 'classList', 'isBuyCourse', 'sex'],
};

/**
 * Serves three shapes of reply: below `exercise` for results, `exercises` for questions and
 * `detail` for a wrong question. The nesting adds up, so `options` ends as
 * `exercise.item.question.options` in a result. A field added here appears in the replies of eight
 * routes.
 */
const question = [
  'id',
  'type',
  'text',
  'score',
  'aqid',
  'isFavorite',
  'coachingTexts',
  ...under('item', [
    'exerciseItemID',
    'answerExerciseID',
    'text',
    'score',
    'myscore',
    'self',
    'idea',
    'ideaweikeUrl',
    'ideaweikeDuration',
    'analysis',
    'weikeUrl',
    'weikeDuration',
    ...under('question', ['id', 'type', 'options', 'myAnswer', 'points']),
  ]),
];

/**
 * `selvo/passer/study` adds `title` to this list and renames it to `tagInfo.name`; the three
 * `assess` study routes use the list as it is.
 */
const run = ['examID', 'aeid', 'scheduleID', 'type', 'situation'];
/** The fields that list the answers of a practice run, without their scores. */
const answers = ['examID', 'tagInfo', 'type', 'situation.eid', 'situation.aqid', 'situation.needSelf'];
/**
 * Gives three report routes the same reply shape, so a field for just one of them needs a separate
 * entry.
 */
const stageReport = [
  'aeid',
  'scheduleID',
  'scoreRate',
  ...under('weak', ['tagID', 'title', 'scoreRate']),
  ...under('synthesis', ['scoreRate', 'aeid']),
];
const message = ['id', 'date', 'sendPortraits', 'value', 'type', 'duration'];
/**
 * The key is the field's path before renaming, and the value is its new name in the same place.
 * `tells` works with the old name, which is why `message` lists `sendPortraits` and not
 * `portraits`.
 */
const pictured = { 'message.sendPortraits': 'portraits' };

/**
 * The entry for `signin` and `register` sets `by: undefined` because the key has to be present to
 * cancel the GET from `*`; leaving it out would keep that default.
 */
export const svapp: Dialect = {
  '*': { by: 'GET' },
  ...alike(
    { by: 'POST' },
    'selvo/user/setPortraitsUrl',
    'selvo/user/addPost',
    'selvo/user/editPost',
    'croom/pay/activateCardApp',
    'shop/app/update',
    'selvo/message/deleteStation',
    'selvo/order/addOrder',
    'selvo/study/submitAnalysis',
    'selvo/study/submitWrong',
    'selvo/study/post',
    'selvo/task/post',
    'selvo/passer/post',
    'selvo/assess/post',
    'rvsapi/totalReview/post',
    'selvo/assess/selfAppraise',
    'rvsapi/totalReview/selfAppraise',
    'dsapi/sjob/submitExam2',
  ),
  ...alike({ by: 'POST', tells: [] }, 'selvo/message/send', 'selvo/interflow/send'),

  ...alike({ ...signedIn, by: undefined }, 'selvo/user/signin', 'selvo/user/register'),
  'selvo/user/signinBySsk': signedIn,
  'selvo/user/login': { lacks: ['^socketioHost'] },
  'selvo/user/getServiceStatus': { at: 'course', tells: ['status'] },
  ...alike({ at: 'course' }, 'selvo/order/pushApplyPurchaseMsg', 'selvo/system/getStsAuthorize'),

  ...alike(
    { tells: under('exercise', question) },
    'selvo/passer/getExerResult',
    'selvo/assess/getExerResult',
    'rvsapi/totalReview/getExerResult',
  ),
  ...alike(
    { tells: under('exercises', question) },
    'selvo/passer/getExer',
    'selvo/assess/getExer',
    'rvsapi/totalReview/getExer',
    'selvo/study/getExer',
  ),
  ...alike({ tells: run }, 'selvo/assess/study', 'asapi/assess/study', 'asapi/assess/studyReview'),
  'selvo/passer/study': { tells: [...run, 'title'], calls: { title: 'tagInfo.name' } },
  ...alike({ tells: answers }, 'selvo/passer/prase', 'selvo/task/prase', 'selvo/assess/prase'),

  'selvo/task/page': {
    tells: [
      'title',
      'task.title',
      'task.scheduleID',
      ...under('task.situation', [
        'type',
        'typeStatus',
        'aeid',
        'eid',
        'scoreRate',
        ...under('list', ['tagID', 'title', 'status', 'aeid', 'scoreRate']),
      ]),
    ],
  },
  ...alike(
    { tells: stageReport },
    'selvo/task/profileReport',
    'selvo/task/enhanceReport',
    'selvo/task/synthesisReport',
  ),
  'rvsapi/totalReview/situation': {
    // An absent or empty `uid` makes this false, while the string `0` still counts as given,
    // because a non-empty string is truthy.
    takes: ({ uid }) => Boolean(uid),
    tells: ['title', ...under('menu', ['type', 'title', 'status'])],
  },
  'rvsapi/totalReview/study': {
    lacks: [
      'prevType',
      'taskScheduleID',
      'content.review.text',
      'content.weike.reviewScheID',
      'content.relateWeike.reviewScheID',
    ],
  },
  'rvsapi/totalReview/prase': { tells: [...answers, 'tagID', 'nextType'] },

  'selvo/passer/tagIndex': { lacks: ['tagList.id', 'tagList.childNode.parentID'] },
  'selvo/passer/report': { tells: ['aeid', 'scheduleID', 'curScheduleID', 'nextScheduleID'] },

  'selvo/study/wrong': { lacks: ['subjects'] },
  'selvo/study/wrongDetail': {
    tells: [
      'examID',
      'wrongID',
      'nextWrongID',
      'reviewed',
      'analysis',
      'reviewedExercise.id',
      'reviewedExercise.aqid',
      ...under('detail', question),
    ],
  },

  'selvo/interflow/index': {
    tells: ['tid', 'tname', 'school', 'portraits', ...under('message', message)],
    calls: pictured,
  },
  'selvo/interflow/more': { tells: under('message', message), calls: pictured },
  'selvo/message/view': { lacks: ['list.id', 'list.username', 'list.portraits'] },
  'selvo/order/detail': { tells: ['orderID', 'item.name', 'item.type', 'coin', 'coinTotal', 'post'] },
};
