import { reactive } from 'vue';
import { showFailure, type ID, type ReplyEnvelope } from '@/core/requests';
import { serviceManager } from '@/core/storage';
import { getClassroom } from '@/kits/pupil';

type Params = Record<string, unknown>;
type Operation = (params?: Params) => Promise<ReplyEnvelope>;

const ask =
  (route: string, method: 'jsonp' | 'post' = 'jsonp'): Operation =>
  async (params = {}) =>
    (await getClassroom()).request[method](route, { ...params, _host: 'CB_HOST' });

const askLesson =
  (route: string, method?: 'post'): Operation =>
  (params) =>
    ask(route, method)({ ...params, teachingID: classService.teachingID });

const nothingHeld = () => ({
  teachingID: 0 as ID,
  classID: 0 as ID,
  examID: 0 as ID,
  data: {} as Params,
  currentData: {} as Params,
  teachingData: {} as Params,
  groups: {} as Params,
  /** The lesson's students: all of them, and those who are online. The `…Obj` fields are keyed by uid; the other fields are arrays. */
  allStudentObj: {} as Params,
  onlineStudentObj: {} as Params,
  allStudent: [] as unknown[],
  onlineStudent: [] as unknown[],
  onlineStudentArr: [] as unknown[],
  textbook: [] as unknown[],
  groupsList: [] as unknown[],
});

/**
 * State and requests of the lesson being taught: students, questions, handed-out resources and scores.
 * Nothing uses this folder, because the screens of a live lesson are not part of this app.
 */
export const classService = reactive({
  ...nothingHeld(),
  clearCache: () => void Object.assign(classService, nothingHeld()),

  getExam: ({ examID }: Params = {}) => ask('class/getExam')({ examID }),
  dispenseResource: askLesson('class/dispense', 'post'),
  getAllStudent: askLesson('class/getAllStudent'),
  getOnlineStudent: askLesson('class/getOnlineStudent'),
  getGroups: askLesson('class/getGroup'),
  getPerformance: askLesson('class/performance'),
  getAnswerStatus: askLesson('class/exploreSituation'),
  getSubmit: askLesson('class/getSubmit'),
  checkSubmit: askLesson('class/checkSubmit'),
  getRate: askLesson('classStat/getRate'),
  getAskSituation: askLesson('class/exploreAskSituation'),
  uploadScreenShot: askLesson('class/uploadScreenshot', 'post'),
  getExploreAnswer: askLesson('class/exploreAnswer'),
  setRate: ask('class/exploreTscore'),
  getAnswerStudent: askLesson('classStat/getAnswer'),
  getTeaching: (params?: Params) =>
    ask(
      'class/getTextbook',
      'post',
    )(params).catch((error: unknown) => {
      showFailure(error);
      throw error;
    }),
  getHomeWorkList: ask('homework/list'),
  getScanList: ask('homework/scanList'),
  getExamList: ask('homework/getExaminationRecordList'),
  getQuestion: ask('message/question'),
  getCheck: ask('homework/check'),
  getExamDetail: ask('homework/examDetail'),
  getDelQuestion: ask('message/delQuestion'),
  getDelAnswer: ask('message/delAnswer'),
});

serviceManager.addService(classService);
