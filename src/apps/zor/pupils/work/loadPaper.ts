import { anything, maybe, maybeId, maybeNumber, maybeText, RequestFailure, sameId, shape, type Clean } from '@/core/requests';
import { draftsOf, paperRecord, type LoadedSheet, type SheetParams } from '@/features/answerSheet/loadSheet';
import { openedTest } from '@/features/answerSheet/openedTest';
import { getAnsweredQuestion } from '@/features/results/answeredQuestion';
import { enterClassroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { exerciseNumber, sectionsOf, type PaperExercise } from '@/kits/questions/question/paper';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { known, platformOf, standingOf, type Occasion } from './handIn';

/** A paper with what was answered before: its exercises come one by one. */
const begun = shape({ detail: maybe(anything), fdUsed: maybeNumber, date: maybeNumber });
const entry = shape({ id: maybeId, aqid: maybeId, exerNo: maybeText });

const patiently = { retryCount: 2, retryInterval: 1000 };

async function loadQuestion({ classroom, params }: Occasion, { id, aqid }: Clean<typeof entry>): Promise<Question> {
  if (params.type === 'correct') {
    const question = await getAnsweredQuestion(classroom, { id, aqid });
    if (question) return question;
  } else {
    const { data } = await classroom.request.jsonp('sjob/getExerciseDetail', { exerciseId: id, aqid }, patiently);
    if (data) return readQuestion(data);
  }
  throw new RequestFailure('reply', { msg: '题目加载失败' });
}

/** The paper with what was answered before; nothing where there is no such paper. */
export async function loadPaper(params: SheetParams): Promise<LoadedSheet | undefined> {
  const classroom = await enterClassroom();
  const { request } = classroom;
  const isTest = params.type === 'correct';
  const opened = openedTest.value;
  const isOpened = sameId(opened?.aeid, params.aeid) || sameId(opened?.examID, params.examID);
  const occasion = { classroom, params, test: isTest && isOpened ? opened : undefined };

  const aeid = known(params.aeid);
  const asking = standingOf(occasion);
  /** Only a paper that was being handed in has to know. */
  const perhaps = asking.catch(() => undefined);
  const { data } = await (aeid
    ? request.jsonp('exam/detailTopic', { aeid })
    : request.jsonp('class/getExam', { _host: 'CB_HOST', examID: params.examID ?? opened?.examID }));
  const raw = begun(data).detail ?? data;
  const paper = paperRecord(raw);
  const examID = paper?.eid ?? params.examID ?? occasion.test?.examID;
  if (!paper || examID === undefined) return undefined;

  const topics = paper.topic.map((topic) => ({ ...topic, exercises: topic.exercises as PaperExercise[] }));
  const exercises = topics.flatMap((topic) => topic.exercises);
  const questions = aeid ? await Promise.all(exercises.map((exercise) => loadQuestion(occasion, entry(exercise)))) : exercises.map(readQuestion);

  // One name from the first visit on, when there is no record yet.
  const record = isTest ? `test-${examID}` : `homework-${params.itemid}`;
  const drafts = draftsOf(classroom, record);
  const draft = await drafts.read();
  const standing = await (draft?.isHandingIn ? asking : perhaps);
  const { fdUsed = 0, date = 0 } = begun(raw);
  const sheet: LoadedSheet = {
    classroom, examID, questions, record, drafts, aeid,
    // Its own score is what earlier answers got.
    paper: { ...paper, score: String(topics.reduce((sum, { score }) => sum + Number(score ?? 0), 0)) },
    scene: isTest ? AnswerSceneCode.classTest : AnswerSceneCode.homework,
    isPreview: false,
    // What has no printed number is counted through the paper.
    sections: sectionsOf(topics, (_inSection, inPaper) => inPaper),
    numbers: exercises.map((exercise, index) => exerciseNumber(exercise, String(index + 1))),
    wasHandedIn: standing?.isHandedIn ?? true,
    // Another phone may have saved since.
    draft: draft && draft.changedAt >= date ? draft : undefined,
    used: Math.max(fdUsed, draft?.used ?? 0),
  };
  if (draft?.isHandingIn && standing?.isHandedIn) {
    await drafts.remove();
    return { ...sheet, isHandedIn: true };
  }
  return { ...sheet, platform: platformOf(occasion, sheet, { before: standing, mayHaveArrived: draft?.isHandingIn }) };
}
