import { useNavigation } from '@/core/navigation';
import { anything, dataOf, flag, listOf, maybeId, sameId, shape, showFailure, type ID } from '@/core/requests';
import { selfAppraise } from '@/features/school/answerSheet/submitHosts';
import { markReviewed, type WrongQuestion } from '@/features/school/wrongBook/wrongQuestion';
import type { Classroom } from '@/kits/pupil';
import { writeExercise } from '@/kits/questions/answering/answers';
import { joinTexts } from '@/kits/questions/answering/pieces';
import type { Run, RunEntry } from '@/kits/questions/practice/run';
import { markChoice } from '@/kits/questions/practice/writeAnswer';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { similarOptions } from './options';

export const submitted = listOf(shape({ aqid: maybeId, type: flag }));

interface Similar {
  ids: ID[];
  aeid?: ID;
  wrongID?: ID;
  /** The server's records of the similar questions, passed when some may be answered already. */
  known?: WrongQuestion['reviewedExercise'];
}

/** Builds the practice `Run` for questions similar to one that the pupil got wrong. */
export function similarRun(classroom: Classroom, { ids, aeid, wrongID, known = [] }: Similar): Run {
  const { request } = classroom;
  const { isScored } = similarOptions.chosen;

  async function load(route: string, params: object): Promise<Question | undefined> {
    const exercise = dataOf(anything, await request.jsonp(route, { ...params }));
    return exercise ? readQuestion(exercise) : undefined;
  }
  const loadAnswered = (aqid?: ID, isPractice = true) =>
    isPractice
      ? load('exercise/detail', { _host: 'IAS_HOST', aqid })
      : load('exercise/getExercise', { _host: 'IAS_HOST', eid: aqid });

  const loadNew = (eid: ID) => load('resource/exerciseDetail', { exerciseID: eid });

  /**
   * Loads a question that has been answered. The server may return only the answer ids and full marks.
   * In that case, loads the question separately and copies those values into it.
   */
  async function loadAgain(eid: ID, aqid: ID) {
    const stored = await loadAnswered(aqid);
    if (stored?.items.some(({ parts }) => parts.length)) {
      for (const item of stored.items) if (item.isChoice) item.scores.own ??= markChoice(item, item.chosen).myScore;
      return stored;
    }
    const question = await loadNew(eid);
    question?.items.forEach((item, index) => {
      const storedItem = stored?.items[index];
      if (storedItem?.answerID !== undefined)
        Object.assign(item, { answerID: storedItem.answerID, isAnswerUnknown: true });
      item.scores.full ??= storedItem?.scores.full;
    });
    return question;
  }

  const entries: RunEntry[] = ids.map((eid) => ({ eid, aqid: known.find(({ id }) => sameId(id, eid))?.aqid }));
  let isMarked = false;

  return {
    key: `similar/${classroom.uid}/${wrongID}`,
    title: '类似题练习',
    entries,
    maySkip: true,
    submitsChoices: true,
    hidesClock: true,
    words: { submit: '提交', next: '再做一题', unanswered: '请作答后，再提交' },
    ways: ['write', 'draw', 'pickPhoto', 'shoot'],
    load: ({ eid, aqid }) => (aqid ? loadAgain(eid, aqid) : loadNew(eid)),

    async send({ question, answer }) {
      const data = { wrongID, exam: { answerExamID: aeid, exercises: [writeExercise(question, answer, joinTexts)] } };
      const [receipt] = dataOf(submitted, await request.post('study/submitWrong', { data }));
      if (!isScored) return { aqid: receipt?.aqid, answer: {} };
      // Load the stored answer, because scoring needs its item ids and full marks.
      const stored = receipt && (await loadAnswered(receipt.aqid, receipt.type).catch(showFailure));
      question.items.forEach((item, place) => {
        if (!item.isChoice) item.scores.full ??= stored?.items[place]?.scores.full;
      });
      return {
        aqid: receipt?.aqid,
        answer: Object.fromEntries(question.items.map(({ id }, place) => [id, stored?.items[place]?.answerID])),
      };
    },

    appraise: isScored ? ({ aexid, myScore }) => selfAppraise(classroom, aexid, myScore) : undefined,
    answered() {
      if (!isScored || isMarked || wrongID === undefined || !entries.every(({ aqid }) => aqid)) return;
      isMarked = true;
      markReviewed(classroom, wrongID).catch(showFailure);
    },
    end: { name: '完成练习', open: () => useNavigation().back() },
  };
}
