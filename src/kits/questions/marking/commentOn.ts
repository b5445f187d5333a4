import type { Classroom } from '@/kits/pupil';
import { uploadBy } from '@/kits/questions/answering/uploadPieces';
import type { Item } from '@/kits/questions/question/question';
import { editComment } from './editComment';

const onAnswer = 3;

/** Lets a teacher comment on a pupil's answer, and draw on its pictures. The item shows both at once. */
export async function commentOn(item: Item, enter: () => Promise<Pick<Classroom, 'request' | 'upload'>>) {
  const classroom = await enter();
  const { request } = classroom;
  const [part] = item.parts;
  const commented = await editComment({
    answer: part?.answer ?? '',
    comment: item.comment,
    upload: uploadBy(classroom.upload),
    async send({ answer, comment }) {
      if (part && answer !== part.answer) {
        await request.jsonp('homework/replaceAnswerText', { _host: 'BV3_HOST', text: answer, aexid: item.answerID });
        part.answer = answer;
      }
      await request.jsonp('homework/submitAnswerComment', { _host: 'BV3_HOST', text: comment, type: onAnswer, targetID: item.answerID });
    },
  });
  if (commented) item.comment = commented.comment;
}
