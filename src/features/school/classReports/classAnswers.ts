import { loadOnce } from '@/core/loadOnce';
import { anything, dataOf, id, listOf, maybeNumber, sameId, shape, text, type ID } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { answerGroups, markupOf, type ClassQuestion } from './answerGroups';

export const answerUsers = shape({ list: listOf(shape({ uid: id, uname: text, name: text })) });

const answersOfClass = shape({
  answer: text,
  items: listOf(
    shape({
      list: listOf(shape({ id, name: text, myOptions: listOf(id), myScore: maybeNumber, myAnswer: anything })),
    }),
  ),
});

/** Identifies the homework or lesson in which a class answered a paper. */
type Occasion = { classID?: ID; assignmentItemID?: ID } | { teachingID?: ID; examID?: ID };

/** Returns a loader for a question with the class's answers. The list of participants is requested only once. */
export function classAnswers(occasion: Occasion) {
  const getTakers = loadOnce(async () => {
    const { request } = await getClassroom();
    const reply = await request.jsonp('classStat/getAnswerUser', { _host: 'BV3_HOST', ...occasion });
    return dataOf(answerUsers, reply).list.map(({ uid, uname, name }) => ({ uid, name: uname || name }));
  });

  return async (exerciseID?: ID): Promise<ClassQuestion | undefined> => {
    const takers = await getTakers();
    const { request } = await getClassroom();
    const { data } = await request.jsonp('stat/getAnswers', { _host: 'BV3_HOST', ...occasion, exerciseID });
    if (!data) return undefined;
    const { answer, items } = answersOfClass(data);
    const question = readQuestion({ ...data, item: (data as { items?: unknown }).items });
    return {
      ...question,
      reference: answer,
      groups: question.items.map((item, index) => {
        const list = items[index]?.list ?? [];
        const given = list.map(({ name, myOptions, myScore, myAnswer }) => ({
          name,
          chosen: myOptions,
          score: myScore,
          text: markupOf(myAnswer),
        }));
        return answerGroups(
          item,
          given,
          takers.filter(({ uid }) => !list.some((one) => sameId(one.id, uid))).map(({ name }) => name),
        );
      }),
    };
  };
}
