import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure, type ID } from '@/core/requests';
import { enterClassroom } from '@/kits/pupil';
import { uploadBy } from '@/kits/questions/answering/uploadPieces';
import { editComment, type CommentedAnswer } from './editComment';

/** The `type` of a comment that a teacher wrote. It is not a `Role`. */
const teacherComment = 3;

interface Commented {
  /** The answer itself, as markup. */
  text: string;
  comment: string;
}

/**
 * Opens the editor for a teacher's comment. Drawings replace the pictures in the answer
 * itself; `answer` is kept as it is stored. Others may comment on it, too: `getPresent`
 * tells how it is by now.
 */
export async function commentOn(answer: Commented & { id?: ID }, getPresent: () => Promise<Commented | undefined>) {
  const { confirm, loading } = usePrompt();
  const { request, upload } = await enterClassroom();
  async function renew() {
    const { text, comment } = await getPresent() ?? answer;
    Object.assign(answer, { text, comment });
  }
  try {
    await loading.during(renew());
  } catch (error) {
    return showFailure(error);
  }

  /** What somebody else has written since, and this would replace. */
  async function isTaken(edited: CommentedAnswer) {
    const present = await getPresent();
    const isOthers = (now: string, before: string, next: string) => next !== before && now !== before && now !== next;
    return present && (isOthers(present.comment, answer.comment, edited.comment) || isOthers(present.text, answer.text, edited.answer));
  }

  await editComment({
    id: answer.id,
    answer: answer.text,
    comment: answer.comment,
    upload: uploadBy(upload),
    async send(edited) {
      if (await isTaken(edited) && !await confirm({ title: '该答案刚有新的批注', body: '保存会覆盖新的批注，是否继续？' })) throw new RequestFailure('silent');
      if (edited.answer !== answer.text) {
        await request.jsonp('homework/replaceAnswerText', { _host: 'BV3_HOST', text: edited.answer, aexid: answer.id });
        // It is saved, whatever becomes of the comment.
        answer.text = edited.answer;
      }
      await request.jsonp('homework/submitAnswerComment', { _host: 'BV3_HOST', text: edited.comment, type: teacherComment, targetID: answer.id });
      answer.comment = edited.comment;
    },
  });
}
