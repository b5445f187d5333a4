import { Role } from '@/core/session/role';
import type { Call } from '../types';
import { alike, under, type Dialect } from './dialect';
import { ofPlannedExercise } from './shared';

/** Returns false if the request carries a pupil's academy uid (2xxx) or account id (82xxx), because zor must send the classroom uid. */
const isKnownHere = ({ uid }: Call['params']) => !/^8?2\d{3}$/.test(uid ?? '');

const child = ['uid', 'name', 'account', 'portrait', 'ssk', 'bvssk', 'schoolTypeID', 'schoolID', 'school'];

/** The sign-in reply has only the account fields that this app's screens use. */
const account = {
  tells: [
    'id',
    'uid',
    'utype',
    'account',
    'name',
    'portraits',
    'phone',
    'email',
    'bvssk',
    'schoolTypeID',
    'schoolID',
    'school',
    'userYear',
    'grade',
    'classList',
    'hasTextbook',
    'isvip',
    'syncWeikeExpire',
    'postAddress.id',
    ...under('children', child),
  ],
  calls: { schoolID: 'schoolId', 'children.uid': 'id' },
};

/** Fields of an exercise that only the other apps receive. `ofItem` lists the same for the exercise's items. */
const ofExercise = ['aeid', 'hideExerNo', 'type', 'wrongID'];
const ofItem = ['exerNo', 'exerciseItemID', 'likeNum', 'question.id', 'question.answerText'];

const ofTrack = under('records', ['answerExamID', 'examinationRecordID', 'score', 'wrongTotal']);
const ofClass = {
  lacks: under('exercise', [
    'id',
    'type',
    'item.exerciseItemID',
    'item.text',
    'item.question',
    'item.idea',
    'item.analysis',
    'item.weike',
  ]),
};

export const zor: Dialect = {
  // Nearly all routes are on the teaching server.
  '*': { by: 'GET', at: 'teaching', takes: isKnownHere },
  ...alike(
    { by: 'POST' },
    'tsapi/user/setPortraitsUrl',
    'tsapi/user/Perfect',
    'tsapi/exam/submit',
    'selvo/system/feedback',
    'dsapi/job/teachAppraise',
    'dsapi/prepare/save',
    'dsapi/notice/send',
    'dsapi/system/lastTag',
    'dsapi/news/delMsg',
    'dsapi/message/send',
    'dsapi/class/protraitsEdit',
    'esapi/exercise/teachAppraise',
    'esapi/discern/save',
    'tms/diagnosis/saveReport',
    'teachingV3/stuhomework/selfAppraise',
    'teachingV3/homework/assign',
    'teachingV3/prepare/createExam',
  ),
  'shop/app/update': { by: 'POST', at: 'store' },
  ...alike(
    { at: 'course', takes: undefined },
    'parents/user/GetBingCode',
    'parents/user/CheckBingCode',
    'parents/user/BingConfirm',
    'parents/user/GetBvUserInfoBySSK',
    'selvo/order/checkFree365',
    'selvo/order/getCourseProducts',
    'selvo/order/activationTrevinCourse',
    'selvo/order/getAppAlipaySign',
    'selvo/order/buyRecord',
    'selvo/order/detail',
    'selvo/system/getStsAuthorize',
  ),
  'selvo/user/getServiceStatus': { at: undefined },
  // Skip the uid check, because on this route a parent sends the child's academy uid from the sign-in reply.
  'selvo/user/unrelate': { takes: undefined },
  'selvo/order/addOrder': { by: 'POST', at: 'course', tells: ['orderID'] },
  'selvo/order/submit': { at: 'course', tells: [] },

  'tsapi/user/signin': { ...account, by: undefined },
  ...alike(account, 'tsapi/user/SigninBySsk', 'tsapi/user/register'),
  'tsapi/user/verifyBinding': { by: 'POST', tells: child, calls: { uid: 'id' } },
  'tsapi/user/login': { lacks: ['^socketioHost'] },
  'tsapi/system/getSchoolList': { lacks: ['school.schoolTypeID'] },
  'dsapi/system/getRelevance': { lacks: ['account', 'uid'] },

  // zor uses this route only to list the teachers who could become a class's head teacher.
  'dsapi/class/getMember': {
    takes: ({ type }) => type === String(Role.teacher),
    tells: ['member.*.uid', 'member.*.name'],
  },
  'tsapi/class/getMember': {
    lacks: under('member.*', ['phone', 'subject', ...under('parent', ['children', 'phone', 'type'])]),
  },
  'dsapi/message/homePage': { tells: ['systemMsg.unreadCount', 'systemMsg.lastMsg', 'appraise.unreadCount'] },
  'dsapi/news/listMsg': {
    tells: under('list', ['_id', 'title', 'typeName', 'weikeName', 'date', 'isRead']),
    calls: { 'list.typeName': 'title' },
  },
  'dsapi/news/viewMsg': {
    tells: [
      'typeID',
      'subTypeID',
      'title',
      'message',
      'senderName',
      'date',
      'value',
      'examinationID',
      'weikeID',
      'assignmentItemID',
      'position',
      'operator',
      'login',
      // Needed so that a parent of several children opens the message for the right child.
      'childID',
    ],
  },
  'dsapi/appraise/sendList': { lacks: ['list.teacher'] },

  ...alike({ lacks: ['^systime'] }, 'dsapi/sjob/todayList', 'dsapi/sjob/list'),
  'teachingV3/stuhomework/list': { lacks: ['list.signStatus'] },
  'teachingV3/stuhomework/detail': {
    tells: [
      ...under('detail', ['title', 'classID', 'description', 'descriptionPreview']),
      ...under('detail.items', [
        'assignmentItemID',
        'type',
        'resourceType',
        'title',
        'status',
        'url',
        'size',
        'duration',
        'thumb',
        'examID',
        'doingAeid',
        'aeid',
        'score',
        'openAnswerType',
        'isSubmitOnce',
      ]),
    ],
  },
  ...alike({ by: 'POST', tells: ['aeid'] }, 'dsapi/sjob/submitExam2', 'evaluation/stuScanExam/submitExam2'),
  'evaluation/stuScanExam/list': { calls: { 'list.createDate': 'testDate' } },
  'dsapi/exam/detailTopic': {
    lacks: under('detail', [
      'publicUserTypeObject',
      'scanExamType',
      'scoreGrade',
      'subheading',
      'topic.exercises.hideExerNo',
      'topic.exercises.item',
    ]),
  },
  // zor also uses these two routes while a pupil answers a class test, so their replies keep the ids of items and questions.
  ...alike(
    {
      lacks: [
        'aeid',
        'hideExerNo',
        'wrongID',
        ...under('item', ['exerNo', 'likeNum', 'question.answerText', 'myscore']),
      ],
    },
    'esapi/exercise/detail',
    'esapi/exercise/getExercise',
  ),
  'dsapi/sjob/getExerciseDetail': { lacks: ['hideExerNo', 'item.exerNo', 'item.answerExerciseID'] },
  'teachingV3/class/getExam': { lacks: under('topic.exercises', ['hideExerNo', 'item.exerNo']) },
  'dsapi/resource/exerciseDetail': { lacks: ['item.score'] },
  'dsapi/wrong/list': { tells: ['reviewed', 'unreview', ...under('list', ['wrongID', 'text', 'date'])] },
  'dsapi/wrong/detail': { lacks: [...under('detail', [...ofExercise, 'id', 'tag']), ...under('detail.item', ofItem)] },
  'dsapi/study/submitWrong': { by: 'POST', tells: [] },

  // Teachers send a `gradeID`; pupils and parents send the child's `year`.
  'tms/exam/getExaminationList': {
    takes: (params) => isKnownHere(params) && (Number(params.year) > 2000 || params.gradeID !== undefined),
  },
  'tms/exam/getExaminationRecordList': {
    lacks: under('recordList', [
      'aeid',
      'answerExamStatus',
      'isOnline',
      'myScoreGrade',
      'publicUserTypeMap',
      'publicUserTypeObject',
      'stuSubmitStatus',
    ]),
  },
  'tms/exam/getExamReport': {
    lacks: [
      'answerExam.fdUsed',
      'exam.subject',
      'exam.subjectName',
      'exam.name',
      ...under('exam.serieses.exercise', [...ofExercise, 'id']),
      ...under('exam.serieses.exercise.item', ofItem),
    ],
  },
  'tms/correct/GetMyCorrectList': { lacks: ['items.userList'] },
  ...alike({ lacks: ['list.class', 'list.examNo'] }, 'tms/correct/getCorrection', 'tms/correct/getAlreadyCorrectList'),
  'dsapi/job/teachAppraiseList': {
    lacks: under('exercise', ['id', 'type', 'item.exerciseItemID', 'item.score', 'item.question.id']),
  },
  ...alike(ofClass, 'tms/exercise/exerciseDetail', 'dsapi/job/exerciseDetail'),

  ...alike(
    { lacks: ['weike', 'child.weike', 'child.child.weike'] },
    'evaluation/stat/studentKnowledgeRate',
    'evaluation/stat/classKnowledgeRate',
    'evaluation/stat/schoolKnowledgeRate',
  ),

  // A plan's chapter and section come only as titles, without ids.
  'teachingV3/prepare/view': {
    lacks: ['textbookID', 'tagID', 'description', 'attribute.tags.id', ...ofPlannedExercise],
  },
  'teachingV3/review/getExpendWeike': { lacks: ['video.type'] },
  'teachingV3/classStat/getAnswerUser': { calls: { 'list.uname': 'name' } },
  'traceV3/exercise/getRecord': { lacks: [...ofTrack, 'records.scoreRate'] },
  'traceV3/stuExercise/getRecord': { lacks: ofTrack },
  'traceV3/stuInclass/situation': { lacks: ['explorationScore', 'interactionScore'] },
};
