/*
 * Leads through a list of questions one at a time. The page loader enters the classroom, fetches
 * the question at the current position and starts an answer for it. Submitting uploads the waiting
 * pieces, posts the answer and turns the question into a comparison; moving on clears both and
 * reloads the page. Scoring comes last, as it needs the answer ids that are fetched after a
 * submission.
 */
import { computed, reactive, ref, shallowRef } from 'vue';
import { usePrompt } from '@/core/prompt';
import { dataOf, flag, listOf, maybeId, maybeNumber, RequestFailure, shape, showFailure, type ID } from '@/core/requests';
import { selfAppraise } from '@/features/answerSheet/submitHosts';
import { markReviewed } from '@/features/wrongBook/wrongQuestion';
import { enterClassroom, type Classroom } from '@/kits/pupil';
import { startAnswer, waitingPieces, withAnswers, writeExercise, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { joinTexts } from '@/kits/questions/answering/pieces';
import { uploadBy, uploadPieces, type UploadPiece } from '@/kits/questions/answering/uploadPieces';
import { selfScore } from '@/kits/questions/marking/selfScore';
import type { Item, Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { usePage } from '@/ui/frame/usePage';

const submitted = listOf(shape({ aqid: maybeId, type: flag }));
const answeredExercise = shape({ item: listOf(shape({ answerExerciseID: maybeId, score: maybeNumber })) });

/** Questions like one that was got wrong, worked one after the other: answer, compare, go on. */
export function usePractice({ ids, aeid, wrongID }: { ids: ID[]; aeid?: ID; wrongID?: ID }) {
  const { showTip, loading } = usePrompt();
  let classroom: Classroom;

  const position = ref(0);
  const question = shallowRef<Question>();
  const answer = shallowRef<QuestionAnswer>();
  /** The answer was handed in and stands beside the right one. */
  const isCompared = ref(false);
  // With three ids this turns true at position 2; with an empty list it is true from the start, as
  // 0 >= -1.
  const isLast = computed(() => position.value >= ids.length - 1);

  const page = usePage(async (isCurrent) => {
    classroom = await enterClassroom();
    const { data } = await classroom.request.jsonp('resource/exerciseDetail', { exerciseID: ids[position.value] });
    // A load that has been overtaken stops here, so it can't replace the question of a later one.
    if (!data || !isCurrent()) return false;
    question.value = readQuestion(data);
    answer.value = reactive(startAnswer(question.value));
    return true;
  });

  // The classroom is looked up on each call, because it is unset until the page loader has run.
  const upload: UploadPiece = (piece) => uploadBy(classroom.upload)(piece);

  /** Only with these ids can an answer be scored. */
  async function loadAnswerIDs(items: Item[], { aqid, type }: { aqid?: ID; type: boolean }) {
    // The flag in the receipt picks the request; the same id goes out as `aqid` in one and as
    // `eid` in the other.
    const reply = type
      ? await classroom.request.jsonp('exercise/detail', { _host: 'IAS_HOST', aqid })
      : await classroom.request.jsonp('exercise/getExercise', { _host: 'IAS_HOST', eid: aqid });
    // Ids are matched to items by place alone, so both lists must have the same order; surplus
    // entries are dropped.
    dataOf(answeredExercise, reply).item.forEach(({ answerExerciseID, score }, index) => {
      const item = items[index];
      if (!item) return;
      item.answerID = answerExerciseID;
      item.scores.full = score;
    });
  }

  async function submit() {
    if (!question.value || !answer.value || isCompared.value) return;
    const waiting = waitingPieces([answer.value]);
    const upToNow = loading.during(uploadPieces(waiting, upload));
    // A failed upload ends here: nothing is posted, and the answer stays open for another try.
    if (!(await upToNow.then(() => true, () => false))) return showTip('上传失败');
    const entry = writeExercise(question.value, answer.value, joinTexts);
    if (!entry) return showTip('请作答后，再提交');
    const data = { wrongID, exam: { answerExamID: aeid, exercises: [entry] } };
    const [receipt] = dataOf(submitted, await loading.during(classroom.request.post('study/submitWrong', { data })));

    const compared = withAnswers(question.value, entry);
    // The question sits in a shallow ref, so its items must be reactive themselves for the ids and
    // full scores added later to show.
    question.value = { ...compared, items: reactive(compared.items) };
    isCompared.value = true;
    showTip(isLast.value ? '提交成功，暂无下一题' : '提交成功');
    // Not awaited: the answer is already handed in, and a failure here only leaves its items
    // without ids for scoring.
    if (receipt) loadAnswerIDs(question.value.items, receipt).catch(showFailure);
    if (isLast.value && wrongID !== undefined) markReviewed(classroom, wrongID).catch(showFailure);
  }

  function next() {
    position.value++;
    isCompared.value = false;
    // Until the next one is there, nothing can be handed in again.
    question.value = answer.value = undefined;
    return page.reload();
  }

  // Until the ids have arrived, scoring fails before any request is made.
  const score = (item: Item) => selfScore(item, (value) => {
    if (item.answerID === undefined) throw new RequestFailure('silent');
    return selfAppraise(classroom, item.answerID, value);
  });

  return { page, question, answer, isCompared, isLast, upload, submit, next, score };
}
