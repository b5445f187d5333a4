import type { ID } from '@/core/requests';
import { enterClassroom } from '@/kits/pupil';
import { uploadBy } from '@/kits/questions/answering/uploadPieces';
import { editComment } from './editComment';

const teachers = 3;

/** Opens the editor for a teacher's comment. Drawings replace the pictures in the answer itself; `answer` is kept as it is stored. */
export async function commentOn(answer: { id?: ID; text: string; comment: string }) {
  const { request, upload } = await enterClassroom();
  await editComment({
    answer: answer.text,
    comment: answer.comment,
    upload: uploadBy(upload),
    async send(edited) {
      if (edited.answer !== answer.text) {
        await request.jsonp('homework/replaceAnswerText', { _host: 'BV3_HOST', text: edited.answer, aexid: answer.id });
        // It is saved, whatever becomes of the comment.
        answer.text = edited.answer;
      }
      await request.jsonp('homework/submitAnswerComment', { _host: 'BV3_HOST', text: edited.comment, type: teachers, targetID: answer.id });
      answer.comment = edited.comment;
    },
  });
}
