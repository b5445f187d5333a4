/*
 * Describes, as plain data, which requests one app may send and which reply fields it receives;
 * `refusalOf` applies the first part and `inWordsOf` the second. `differenceOf` spreads a route's
 * entry over "*", so GET and the uid check hold unless the entry sets those fields itself. An
 * explicit `undefined` counts as setting them: `by: undefined` accepts both methods and `takes:
 * undefined` drops the uid check, whereas leaving the field out keeps the default. Two entries for
 * the same route don't merge: the later one replaces the earlier whole, so the position of a
 * spread such as `...orders` matters.
 */
import { alike, under, type Dialect } from './dialect';
import { ofPlannedExercise, orders } from './shared';

/** Fields that this app's sign-in replies lack. */
const signedIn = { lacks: ['syncWeikeExpire', 'children.schoolID', 'children.bvssk'] };

/** Message fields that only other apps receive. */
const ofOthers = ['examID', 'weikeID', 'weikeName'];
/**
 * Lesson fields removed from three live course routes, each time under a different parent. `under`
 * prefixes every name, so `courseCatalog` yields paths from `courseCatalog.keyPoints` to
 * `courseCatalog.review.id`; the last deletes only the id and leaves the rest of `review`. Arrays
 * on the way are descended, so the same list works whether the parent holds one lesson or many. In
 * `getCourses` it is combined with `ofTeacher` under two parents, which gives 2 × (4 + 3) = 14
 * paths. A name added here disappears from the replies of all three routes.
 */
const liveLesson = ['keyPoints', 'speakerID', 'taskNum', 'review.id'];
/**
 * Removed as a group only by `getCourses`. `getMySchedule` lists `courseName` and `parentName`
 * itself and so leaves any `portrait` in place, and `getCourseTeacherDetail` removes none of the
 * three. A name added here therefore changes `getCourses` alone.
 */
const ofTeacher = ['courseName', 'parentName', 'portrait'];

/**
 * In the "*" check, `>` binds tighter than `===`, so two booleans are compared. On a classroom
 * server uid 60000 gives true === true and passes, while 3001 gives false === true and is refused;
 * on other servers the results swap. Exactly 50000 counts as an academy uid. A route's own `takes`
 * replaces this check instead of adding to it: `getExaminationList` tests only the year, and an
 * absent year becomes NaN and is refused. When an entry has both lists, `tells` runs first and
 * filters only `data`, so `getTagExamDetail` needs "^" paths to trim `tagExamData` beside it. An
 * empty `tells` leaves an object in `data` as {}.
 */
export const marevo: Dialect = {
  // Accept a child's classroom uid (above 50,000) only on classroom servers, and the academy uid only on the others.
  '*': { by: 'GET', takes: ({ uid }, server) => !uid || Number(uid) > 50_000 === server.startsWith('classroom') },
  ...alike(
    { by: 'POST' },
    'parents/user/createSskByUnionID',
    'parents/user/bindWeChatInfo',
    'parents/user/setPassword',
    'parents/user/cancelUser',
    'parents/user/saveCloudSpaceUser',
    'dsapi/user/resetChildPwd',
    'selvo/user/resetChildPwd',
    'dsapi/user/activeChild',
    'dsapi/user/checkStudentDynamicCode',
    'selvo/order/addOrder',
    'selvo/user/joinProduct',
    'shop/app/update',
    'traceV3/stu/saveGrowVisitLog',
    'traceV3/observation/delObservationUser',
    'traceV3/observation/editObservationUser',
    'teachingV3/stuhomework/finishAssignmentDesc',
    'teachingV3/homework/saveParentSign',
    'teachingV3/stuhomework/submitTaskItem',
    'teachingV3/stuhomework/selfAppraise',
    'teachingV3/class/getOrCreateAeid',
    'submitExam/saveAnswer',
    'dsapi/sjob/submitExam2',
    'dsapi/study/submitWrong',
    'dsapi/chatMessage/turnOnDialogue',
    'dsapi/chatMessage/sendMsg',
    'selvo/interflow/send',
    'selvo/liveCourse/submitCourseComment',
  ),
  ...alike({ by: undefined }, 'parents/user/hasWeChatBind', 'parents/user/unBindWeChat'),

  ...alike(
    { ...signedIn, by: 'POST' },
    'parents/user/signinByCode',
    'parents/user/register',
    'parents/user/goodEducation',
  ),
  'parents/user/signin': { ...signedIn, by: undefined },
  'parents/user/signinBySsk': signedIn,
  'selvo/user/setGrade': { tells: [] },

  ...orders,
  'selvo/withdraw/getSerialLogList': { lacks: ['list.currentTotal', 'list.orderIDStr'] },
  'selvo/user/GetEnergyRankList': { tells: ['mySelf.myRank'] },
  'selvo/study/getExerTypeTest': { lacks: ['records.used'] },
  'selvo/study/getTeachCourse': { lacks: ['textBookName'] },

  'dsapi/class/getList': { tells: ['class.id', 'class.name', 'class.groups.id', 'class.groups.name'] },
  'dsapi/class/getMember': { lacks: under('member.*', ['svuid', 'isHeadTeacher', 'position']) },
  'dsapi/news/listMsg': { lacks: under('list', ofOthers) },
  'dsapi/news/viewMsg': { lacks: ofOthers },
  // Messages are read from the academy platform, but deleted through the classroom platform.
  'dsapi/news/delMsg': { by: 'POST', takes: (_params, server) => server.startsWith('classroom') },

  'teachingV3/class/getAllStudent': { lacks: under('members', ['uid', 'uname', 'portrait']) },
  'teachingV3/review/review': { lacks: ['classID'] },
  'teachingV3/review/reviewExploreAnswer': { lacks: ['items.options'] },
  'teachingV3/classStat/examResult': { lacks: ['result.uname', 'result.number'] },
  'teachingV3/prepare/view': { tells: ['items'], lacks: ofPlannedExercise },

  'teachingV3/stuhomework/detail': { lacks: ['detail.items.duration'] },
  'teachingV3/class/getExam': { tells: ['topic.exercises.item.exerciseItemID'] },
  'dsapi/resource/exerciseDetail': { lacks: ['item.score'] },
  'esapi/class/sendToTeacher': { takes: undefined },
  'esapi/exercise/detail': { tells: ['item.answerExerciseID', 'item.score'] },
  'dsapi/wrong/list': { lacks: ['list.date'] },
  'dsapi/wrong/detail': {
    lacks: [
      'prevWrongID',
      'nextWrongID',
      ...under('detail', ['aeid', 'aliasname', 'exerNo', 'hideExerNo', 'type', 'wrongID']),
      ...under('detail.item', [
        'answerComment',
        'exerNo',
        'exerciseItemID',
        'likeNum',
        'self',
        'tscore',
        'question.id',
        'question.answerText',
      ]),
    ],
  },

  'tms/exam/StatisticsExaminationBasedOnStatus': { tells: ['total'] },
  'tms/exam/getExaminationList': { takes: ({ year }) => Number(year) > 2000 },
  'tms/exam/getExaminationInfo': { tells: ['status', 'title'] },
  'tms/exam/getExaminationRecordList': { lacks: under('recordList', ['self', 'classRanking', 'schoolRanking']) },
  'tms/exam/getExamReport': {
    lacks: [
      'answerExam.fdEnd',
      'classRanking',
      'schoolRanking',
      'exam.score',
      ...under('exam.serieses.exercise', ['aeid', 'id', 'type', 'wrongID']),
      ...under('exam.serieses.exercise.item', [
        'exerciseItemID',
        'ideaweikeUrl',
        'likeNum',
        'score',
        'tscore',
        'question.id',
        'question.answerText',
      ]),
    ],
  },
  'tms/exam/getUserExaminationRecordAnalysis': { lacks: ['scoreTrend.title'] },
  'tms/exam/getUserExaminationRecordExerciseAnalysis': { lacks: ['*.exerNo'] },
  'dsapi/study/getStudentReportInfo': { lacks: ['scoreTrend.list.score'] },

  'selvo/evaluation/getEvaluationList': { lacks: ['total', 'list.examID', 'list.needToSelf'] },
  'selvo/evaluation/getHistoryTest': { lacks: ['list.needToSelf'] },
  'selvo/evaluation/getSortTagsAndAlias': { lacks: ['tags.needToSelf'] },
  'selvo/evaluation/getTagExamDetail': {
    tells: ['scoreRate', 'used', 'score', 'exercises.examItemMap.right'],
    lacks: ['^tagExamData.pAeid', '^tagExamData.tagID'],
  },
  'selvo/evaluation/getAnswerExamDetail': {
    lacks: [
      'answerExamID',
      'score',
      'scoreRate',
      'used',
      ...under('exercises.examItemMap', ['type', 'hasSelfScore', 'answerExercises']),
    ],
  },
  'selvo/evaluation/isDoneTaskScheduleResource': { lacks: ['needToSelf'] },
  'selvo/evaluation/recommendCourse': { lacks: under('latestPractice', ['currentType', 'curMod', 'tagID']) },
  'selvo/task/getCourseTarget': { lacks: ['list.statuses'] },
  'selvo/task/page': {
    lacks: ['title', 'task.title', 'task.scheduleID', 'task.situation.eid', 'task.situation.list.aeid'],
  },
  'selvo/task/profileReport': {
    tells: [
      'scoreRate',
      'rank',
      'beatUserRate',
      'right',
      'wrong',
      'situation.right',
      ...under('weak', ['tagID', 'title', 'status', 'curMod']),
    ],
  },
  'selvo/task/synthesisReport': {
    tells: [
      'scoreRate',
      'aeid',
      'rank',
      'accessRank',
      'beatUserRate',
      'isFinish',
      'right',
      'halfRight',
      'wrong',
      'situation.right',
    ],
  },
  'rvsapi/totalReview/situation': {
    tells: [
      'title',
      'menu',
      'header.scoreRate',
      'header.rank',
      'header.beatUserRate',
      'weakPoint.title',
      'weakPoint.scoreRate',
    ],
  },
  'rvsapi/totalReview/study': {
    lacks: ['prevType', 'taskScheduleID', 'content.exercise', 'content.review', 'content.weike.reviewScheID'],
  },
  ...alike(
    { tells: ['scoreRate', 'duration', 'score', 'situation.right', 'type', 'tagID', 'nextType'] },
    'rvsapi/totalReview/prase',
    'selvo/assess/prase',
    'selvo/task/prase',
    'selvo/passer/prase',
  ),
  'selvo/study/wrong': { lacks: ['wrong.wrongID', 'subjects'] },

  'selvo/liveCourse/getCourses': {
    lacks: ['upcoming', 'courseCatalog.children'].flatMap((lesson) => under(lesson, [...liveLesson, ...ofTeacher])),
  },
  'selvo/liveCourse/getMySchedule': { lacks: under('list.plans', [...liveLesson, 'courseName', 'parentName']) },
  'selvo/liveCourse/getCourseTeacherDetail': { lacks: under('courseCatalog', liveLesson) },
  'selvo/liveCourse/getCourseTasks': { lacks: ['list.status', 'list.children.tasks.records.needToSelf'] },

  ...alike(
    { lacks: ['list.schoolTypeID'] },
    'tsapi/resource/getList',
    'tsapi/resource/getByUser',
    'tsapi/resource/getRelated',
    'tsapi/user/getFavorite',
  ),
  'tsapi/user/getWatchLog': { lacks: ['list.schoolTypeID', 'list.latestPlayTime'] },
  'tsapi/resource/detail': { lacks: under('detail', ['tagID', 'duration', 'score', 'appraisenum']) },
  'tsapi/user/getTextbookContent': { lacks: ['textbook.hasEbook'] },
};
