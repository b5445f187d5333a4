import type { ID } from '@/core/requests';
import { serviceManager } from '@/core/storage';
import { enterClassroom } from '@/kits/pupil';

interface Operation {
  route: string;
  /** About the lesson that is being held. */
  isOwn?: true;
  isPosted?: true;
}

/** What a lesson in class asks the platform for, and sends it. */
const operations = {
  getExam: { route: 'class/getExam' },
  dispenseResource: { route: 'class/dispense', isOwn: true, isPosted: true },
  getAllStudent: { route: 'class/getAllStudent', isOwn: true },
  getOnlineStudent: { route: 'class/getOnlineStudent', isOwn: true },
  getGroups: { route: 'class/getGroup', isOwn: true },
  getPerformance: { route: 'class/performance', isOwn: true },
  getAnswerStatus: { route: 'class/exploreSituation', isOwn: true },
  getSubmit: { route: 'class/getSubmit', isOwn: true },
  checkSubmit: { route: 'class/checkSubmit', isOwn: true },
  getRate: { route: 'classStat/getRate', isOwn: true },
  getAskSituation: { route: 'class/exploreAskSituation', isOwn: true },
  uploadScreenShot: { route: 'class/uploadScreenshot', isOwn: true, isPosted: true },
  getExploreAnswer: { route: 'class/exploreAnswer', isOwn: true },
  setRate: { route: 'class/exploreTscore' },
  getAnswerStudent: { route: 'classStat/getAnswer', isOwn: true },
  getTeaching: { route: 'class/getTextbook', isPosted: true },
  getHomeWorkList: { route: 'homework/list' },
  getScanList: { route: 'homework/scanList' },
  getExamList: { route: 'homework/getExaminationRecordList' },
  getQuestion: { route: 'message/question' },
  getCheck: { route: 'homework/check' },
  getExamDetail: { route: 'homework/examDetail' },
  getDelQuestion: { route: 'message/delQuestion' },
  getDelAnswer: { route: 'message/delAnswer' },
} satisfies Record<string, Operation>;

const noLesson = () => ({ teachingID: 0 as ID, classID: 0 as ID, examID: 0 as ID });

/** The lesson that is being held in class. */
export const heldNow = noLesson();
serviceManager.addService({ clearCache: () => void Object.assign(heldNow, noLesson()) });

/** Asks about the lesson that is being held, or sends something for it. */
export async function askLesson(name: keyof typeof operations, params: Record<string, unknown> = {}) {
  const { route, isOwn, isPosted }: Operation = operations[name];
  const { request } = await enterClassroom();
  const sent = { ...(name === 'getExam' ? { examID: params.examID } : params), ...(isOwn && { teachingID: heldNow.teachingID }), _host: 'CB_HOST' as const };
  return isPosted ? request.post(route, sent) : request.jsonp(route, sent);
}
