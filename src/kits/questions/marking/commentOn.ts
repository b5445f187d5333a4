import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure, type ID } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import { createPieceUploader } from '@/kits/questions/answering/uploadPieces';
import { editComment, type CommentedAnswer } from './editComment';

/** The `type` of a comment that a teacher wrote. It is not a `Role`. */
const teacherComment = 3;

interface Commented {
  /** The pupil's answer, as HTML. */
  text: string;
  comment: string;
}

/**
 * Opens the editor for a teacher's comment on a pupil's answer, and saves the result on the server and in
 * `answer`. If the teacher draws on an image, that image is replaced in the answer's HTML. `getPresent` must
 * load the answer's current version, because other teachers may comment too.
 */
export async function commentOn(answer: Commented & { id?: ID }, getPresent: () => Promise<Commented | undefined>) {
  const { confirm, loading } = usePrompt();
  const { request, upload } = await getClassroom();
  try {
    const { text, comment } = (await loading.toOpen(getPresent())) ?? answer;
    Object.assign(answer, { text, comment });
  } catch (error) {
    return showFailure(error);
  }

  /** The comment that was last sent. If its reply was lost, the server may have it although `answer` doesn't. */
  let sent = answer.comment;

  /** True if saving would overwrite changes that another teacher has made since the editor opened. */
  async function isTaken(edited: CommentedAnswer) {
    const present = await getPresent();
    if (!present) return false;
    return (
      ![answer.comment, sent, edited.comment].includes(present.comment) ||
      (edited.answer !== answer.text && ![answer.text, edited.answer].includes(present.text))
    );
  }

  await editComment({
    id: answer.id,
    answer: answer.text,
    comment: answer.comment,
    upload: createPieceUploader(upload),
    async send(edited) {
      if (
        (await isTaken(edited)) &&
        !(await confirm({ title: '该答案刚有新的批注', body: '保存会覆盖新的批注，是否继续？' }))
      )
        throw new RequestFailure('silent');
      if (edited.answer !== answer.text) {
        await request.jsonp('homework/replaceAnswerText', { _host: 'BV3_HOST', text: edited.answer, aexid: answer.id });
        // Update the local answer now, because the server has the new version even if sending the comment fails.
        answer.text = edited.answer;
      }
      sent = edited.comment;
      await request.jsonp('homework/submitAnswerComment', {
        _host: 'BV3_HOST',
        text: edited.comment,
        type: teacherComment,
        targetID: answer.id,
      });
      answer.comment = edited.comment;
    },
  });
}
