import { appConf } from '@/core/config/appConf';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, id, maybeId, mapOf, requestSV, shape } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { loadExercise } from '@/kits/questions/practice/academyRun';
import type { Run } from '@/kits/questions/practice/run';
import { writeAnswer } from '@/kits/questions/practice/writeAnswer';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { loadFresh, type PassRequest } from './api';
import HelpButton from './HelpButton.vue';
import type { PassSet } from './passes';
import { showPassResult } from './passResult';

const host = { _host: 'SVWEB_HOST' } as const;
/** The answer id (`aexid`) of each item, keyed by the item's id. */
export const itemAnswers = mapOf(id);
/** Reads `aqid`, which is at the top level of the reply and not in `data`. */
const besideItems = shape({ aqid: maybeId });

/**
 * Returns the text of the dialog that confirms leaving. From halfway through the exercises, it says
 * how many are left. `open` is the index of the first unfinished exercise.
 */
function leavingText(open: number, total: number) {
  return open >= total / 2 ? `还有${total - open}道就完成闯关啦\n你确定现在退出？` : '闯关才刚开始，你确定现在退出？';
}

/** Returns the exercise player's options for a "pass": a set of exercises on one knowledge point at one difficulty level. */
export function passRun(set: PassSet, request: PassRequest): Run {
  const { aeid, examID, situation, teachCourseRecordID } = set;
  /** True if going back has tried to show the result, and no answer has arrived since. Going back again then leaves. */
  let hasTriedToFinish = false;
  return {
    key: `pass/${aeid}`,
    title: set.title ?? '',
    hidesPosition: true,
    entries: situation,
    spend: set.spend,
    tries: 2,
    closedBy: 'both',
    async load(entry) {
      if (entry.aqid) return loadExercise({ answered: 'passer/getExerResult', fresh: '' }, set, entry);
      const exercise = await loadFresh({ examID, exerciseID: entry.eid, tagID: set.tagID ?? request.tagID });
      return exercise ? readQuestion(exercise) : undefined;
    },
    async send(answer) {
      const reply = await requestSV.post('passer/post', {
        ...host,
        data: JSON.stringify({ teachCourseRecordID, ...writeAnswer(set, answer) }),
      });
      return { aqid: besideItems(reply).aqid, answer: dataOf(itemAnswers, reply) };
    },
    appraise({ aexid, myScore, points, submitExam }) {
      const score = { aexid, myscore: myScore, ...(points.length && { points }) };
      const data = {
        examID,
        teachCourseRecordID,
        uid: pupil.accountID,
        app: appConf.appKey,
        appraise: [[score]],
        submitExam,
      };
      return requestSV.post('passer/selfAppraises', { ...host, data: JSON.stringify(data) });
    },
    favour: ({ eid }, isFavorite) => requestSV.jsonp('study/exerFavorite', { eid, action: isFavorite ? 1 : 2 }),
    beside: HelpButton,
    answered() {
      hasTriedToFinish = false;
    },
    async leave({ open, finish }) {
      const { back } = useNavigation();
      if (open === undefined && hasTriedToFinish) return back();
      const body = open === undefined ? '完成练习' : leavingText(open, situation.length);
      if (!(await usePrompt().confirm({ body }))) return undefined;
      if (open !== undefined) return back();
      // Not after `finish`, because that waits for as long as the phone is offline.
      hasTriedToFinish = true;
      return finish();
    },
    end: { name: '完成练习', open: () => showPassResult(set, request) },
  };
}
