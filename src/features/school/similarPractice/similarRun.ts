import { useNavigation } from '@/core/navigation';
import { anything, dataOf, flag, listOf, maybeId, shape, showFailure, type ID } from '@/core/requests';
import { selfAppraise } from '@/features/school/answerSheet/submitHosts';
import { markReviewed } from '@/features/school/wrongBook/wrongQuestion';
import type { Classroom } from '@/kits/pupil';
import { writeExercise } from '@/kits/questions/answering/answers';
import { joinTexts } from '@/kits/questions/answering/pieces';
import { uploadBy } from '@/kits/questions/answering/uploadPieces';
import type { Run } from '@/kits/questions/practice/run';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { similarOptions } from './options';

export const submitted = listOf(shape({ aqid: maybeId, type: flag }));

/** Questions like one that was got wrong. */
export function similarRun(classroom: Classroom, { ids, aeid, wrongID }: { ids: ID[]; aeid?: ID; wrongID?: ID }): Run {
  const { request } = classroom;
  const { isScored } = similarOptions.chosen;

  async function load(route: string, params: object): Promise<Question | undefined> {
    const exercise = dataOf(anything, await request.jsonp(route, { ...params }));
    return exercise ? readQuestion(exercise) : undefined;
  }
  const loadAnswered = (aqid?: ID, isPractice = true) => (isPractice
    ? load('exercise/detail', { _host: 'IAS_HOST', aqid })
    : load('exercise/getExercise', { _host: 'IAS_HOST', eid: aqid }));

  return {
    key: `similar/${classroom.uid}/${wrongID}`,
    title: '类似题练习',
    entries: ids.map((eid) => ({ eid })),
    maySkip: true,
    ways: ['write', 'draw', 'pick', 'shoot'],
    upload: uploadBy(classroom.upload),
    load: ({ eid, aqid }) => (aqid ? loadAnswered(aqid) : load('resource/exerciseDetail', { exerciseID: eid })),

    async send({ question, answer }) {
      const data = { wrongID, exam: { answerExamID: aeid, exercises: [writeExercise(question, answer, joinTexts)] } };
      const [receipt] = dataOf(submitted, await request.post('study/submitWrong', { data }));
      if (!isScored) return { aqid: receipt?.aqid, answer: {} };
      // Only with the ids of its items can an answer be scored.
      const stored = receipt && await loadAnswered(receipt.aqid, receipt.type).catch(showFailure);
      return { aqid: receipt?.aqid, answer: Object.fromEntries(stored?.items.map((item) => [item.id, item.answerID]) ?? []) };
    },

    appraise: isScored ? ({ aexid, myScore }) => selfAppraise(classroom, aexid, myScore) : undefined,
    answered({ position }) {
      if (isScored && position === ids.length - 1 && wrongID !== undefined) markReviewed(classroom, wrongID).catch(showFailure);
    },
    end: { name: '完成练习', open: () => useNavigation().back() },
  };
}
