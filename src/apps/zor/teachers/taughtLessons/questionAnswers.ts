import { anything, dataOf, id, listOf, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { lessonMembers } from '@/features/school/lessonReview/api';
import { getClassroom } from '@/kits/pupil';

export const givenAnswers = shape({
  items: listOf(
    shape({
      options: listOf(shape({ id })),
      list: listOf(shape({ id, myOptions: listOf(id), myAnswer: listOf(text) })),
    }),
  ),
  /**
   * The student groups that have a score. If each student answers alone, it is an
   * object keyed by group id. Otherwise it is a list of group ids.
   */
  groupScore: anything,
});

export const lessonGroups = shape({ groups: listOf(shape({ id, title: text })) });

/** The `answerMode` in which each student answers alone, rather than each group together. */
const eachAlone = 1;

interface Asked {
  teachingID?: ID;
  prepareItemID?: ID;
  exerciseID?: ID;
}

const letter = (place: number) => String.fromCharCode(65 + place);

/** Returns one student's answers, item by item: the letters of the chosen options, or HTML. */
export const answersOf = (items: Clean<typeof givenAnswers>['items'], uid: ID) =>
  items.flatMap(({ options, list }) =>
    list
      .filter((answer) => sameId(answer.id, uid))
      .map(({ myOptions, myAnswer }) =>
        myOptions.length
          ? options
              .map((option, place) => (myOptions.some((one) => sameId(one, option.id)) ? letter(place) : ''))
              .join('')
          : myAnswer.map((part) => part || '未作答').join('，') || '未作答',
      ),
  );

/** Returns a class's answers to a question in a lesson. */
export async function getQuestionAnswers({ teachingID, ...question }: Asked, answerMode: number) {
  const { request } = await getClassroom();
  const ask = (route: string, params = {}) => request.jsonp(route, { _host: 'BV3_HOST', teachingID, ...params });
  const [members, answers, grouping] = await Promise.all([
    ask('class/getAllStudent'),
    ask('review/reviewExploreAnswer', question),
    ask('class/getGroup'),
  ]);
  const { items, groupScore } = dataOf(givenAnswers, answers);
  const students = dataOf(lessonMembers, members).members.map(({ uid, uname, portrait }) => ({
    uid,
    name: uname,
    portrait,
    answers: answersOf(items, uid),
  }));
  const scored = (answerMode === eachAlone ? Object.keys : Object.values)(groupScore ?? {}) as ID[];
  return {
    submitted: students.filter((student) => student.answers.length),
    missing: answerMode === eachAlone ? students.filter((student) => !student.answers.length) : [],
    groups: dataOf(lessonGroups, grouping).groups.filter((group) => !scored.some((one) => sameId(one, group.id))),
  };
}
