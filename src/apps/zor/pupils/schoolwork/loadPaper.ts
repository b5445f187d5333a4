import {
  anything,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  RequestFailure,
  nonzeroId,
  sameId,
  shape,
  type Clean,
  type ID,
} from '@/core/requests';
import {
  draftsOf,
  isOpenedAsNew,
  paperRecord,
  recordName,
  type LoadedSheet,
  type SheetParams,
} from '@/features/school/answerSheet/loadSheet';
import { openedTest, openedTestOf, type OpenedTest } from '@/features/school/answerSheet/openedTest';
import { getRecordState, validID } from '@/features/school/answerSheet/recordState';
import { getAnsweredQuestion } from '@/features/school/testResults/answeredQuestion';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { joinTexts } from '@/kits/questions/answering/pieces';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import { resumeSheet } from '@/kits/questions/answering/resumeSheet';
import type { Work } from '@/kits/questions/answering/sheetSync';
import { exerciseNumber, sectionsOf, type PaperExercise } from '@/kits/questions/question/paper';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { platformOf, type Occasion } from './handIn';

/** The answer record of a paper in progress. It lists only the questions' ids; `loadQuestion` fetches each question. */
const begun = shape({ detail: maybe(anything), fdUsed: maybeNumber });
const entry = shape({ id: maybeId, aqid: nonzeroId, type: maybeNumber, exerNo: maybeText });
type Entry = Clean<typeof entry>;

const retryOptions = { retryCount: 2, retryInterval: 1000 };

async function loadQuestion({ classroom, params }: Occasion, { id, aqid }: Entry): Promise<Question> {
  if (params.type === 'correct') {
    const question = await getAnsweredQuestion(classroom, { id, aqid });
    if (question) return question;
  } else {
    const { data } = await classroom.request.jsonp('sjob/getExerciseDetail', { exerciseId: id, aqid }, retryOptions);
    if (data) return readQuestion(data);
  }
  throw new RequestFailure('reply', { msg: '题目加载失败' });
}

const stillToLoad = ({ id, aqid, type = 0, exerNo = '' }: Entry): Question => ({
  id: id!,
  type,
  exerNo,
  kind: '',
  stem: '',
  numbersItems: false,
  isFavorite: false,
  items: [],
  unloaded: { isAnswered: aqid !== undefined },
});

async function getRecord({ request }: Classroom, aeid: ID) {
  const { data } = await request.jsonp('exam/detailTopic', { aeid });
  return begun(data).detail ?? data;
}

const exercisesOf = (paper: Clean<typeof paperRecord>) =>
  (paper?.topic ?? []).flatMap(({ exercises }) => exercises as PaperExercise[]);

/**
 * Returns the key for a paper's draft. The key doesn't use the answer record's id, because that record may not exist yet.
 * It includes a class test's `scanid`, because several tests may have the same paper.
 */
const recordOf = ({ type, itemid, examID }: SheetParams, test?: OpenedTest) =>
  type === 'correct' ? `test-${test?.examID ?? examID}-${test?.scanid}` : `homework-${itemid}`;

/** Returns the store of the answers to a homework paper that were typed on screen but not yet sent. */
export const homeworkDraft = (classroom: Classroom, itemID: ID) =>
  draftsOf(classroom, recordOf({ itemid: String(itemID) }));

/** Loads the paper with any earlier answers. Resolves with undefined if the paper does not exist. */
export async function loadPaper(params: SheetParams): Promise<LoadedSheet | undefined> {
  const classroom = await getClassroom();
  const isTest = params.type === 'correct';
  const occasion = { classroom, params, test: isTest ? openedTestOf(params) : undefined };
  const record = recordOf(params, occasion.test);
  // Begin the visit before anything is read. Otherwise a visit that was just left could still send its answers and drop
  // their draft, after this one has read the answers on the platform.
  beginVisit(recordName(classroom, record));

  const asking = getRecordState(occasion);
  const perhaps = asking.catch(() => undefined);
  // If the app was reloaded, the URL lacks the answer record that the first save has started, but the opened test has it.
  const wanted = validID(params.aeid) ?? validID(occasion.test?.aeid);
  const blank = wanted
    ? undefined
    : classroom.request.jsonp('class/getExam', { _host: 'CB_HOST', examID: params.examID ?? openedTest.value?.examID });
  blank?.catch(() => {});
  // Look for an unfinished answer record: the paper may have been started on another phone, or since its list was loaded.
  // If that fails, don't open the paper blank, because its own saved answers would then count as another phone's.
  const before = wanted ? undefined : await asking;
  const aeid = wanted ?? before?.unfinished;
  const raw = aeid ? await getRecord(classroom, aeid) : (await blank!).data;
  const paper = paperRecord(raw);
  // Prefer the class test's own `examID`, because the paper may have been copied for the class under another id.
  const examID = occasion.test?.examID ?? paper?.eid ?? params.examID;
  if (!paper || examID === undefined) return undefined;

  const topics = paper.topic.map((topic) => ({ ...topic, exercises: topic.exercises as PaperExercise[] }));
  const exercises = exercisesOf(paper);
  const entries = exercises.map((exercise) => entry(exercise));
  const questions = aeid ? entries.map(stillToLoad) : exercises.map(readQuestion);

  const drafts = draftsOf(classroom, record);
  const taken = await resumeSheet(drafts, () => asking.then((state) => state?.isHandedIn), {
    isNew: isOpenedAsNew(params),
  });
  const state = await perhaps;
  const sheet: LoadedSheet = {
    ...taken,
    classroom,
    examID,
    questions,
    record,
    drafts,
    aeid: taken.isOver ? state?.aeid : aeid,
    // Add up the full marks from the paper's sections, because `paper.score` is what the earlier answers scored.
    paper: { ...paper, score: String(topics.reduce((sum, { score }) => sum + Number(score ?? 0), 0)) },
    scene: isTest ? AnswerSceneCode.classTest : AnswerSceneCode.homework,
    isPreview: false,
    // Questions without a printed number are numbered through the whole paper, not per section.
    sections: sectionsOf(topics, (_inSection, inPaper) => inPaper),
    numbers: exercises.map((exercise, index) => exerciseNumber(exercise, String(index + 1))),
    used: Math.max(begun(raw).fdUsed ?? 0, taken.draft?.used ?? 0),
    // Always set `load`, so that the draft also stores the questions: an answer record that was begun lists only their ids.
    load: (index) => loadQuestion(occasion, entries[index]!),
    join: joinTexts,
  };

  async function answeredIn(present: ID, isWanted: Work['isChanged']) {
    const now = exercisesOf(paperRecord(await getRecord(classroom, present))).map((exercise) => entry(exercise));
    const found = await Promise.all(
      questions.map(async ({ id }, index) => {
        const answered = isWanted(index) && now.find((one) => one.aqid !== undefined && sameId(one.id, id));
        // Skip a question that fails to load, so that it doesn't block the others.
        const question = answered && (await loadQuestion(occasion, answered).catch(() => undefined));
        return question ? [[index, question] as const] : [];
      }),
    );
    return found.flat();
  }
  return { ...sheet, platform: platformOf(occasion, { examID, aeid, questions, before: state, answeredIn }) };
}
