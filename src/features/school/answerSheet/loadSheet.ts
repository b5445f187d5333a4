import {
  anything,
  dataOf,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { currentAccountID, deviceStore } from '@/core/storage';
import { getClassroom, type Classroom } from '@/kits/pupil';
import type { Join } from '@/kits/questions/answering/pieces';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import { resumeSheet, type ResumedSheet } from '@/kits/questions/answering/resumeSheet';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import type { SheetPlatform } from '@/kits/questions/answering/sheetSync';
import { exerciseNumber, sectionsOf, type PaperExercise, type PaperSection } from '@/kits/questions/question/paper';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { openedTest, openedTestOf } from './openedTest';
import { isHandedIn } from './recordState';
import { getSavedAnswers, questionsWith } from './savedAnswers';
import type { ClassroomScene } from './submitHosts';

export type SheetParams = Partial<
  Record<
    | 'examID'
    | 'aeid'
    | 'assignmentId'
    | 'type'
    | 'itemid'
    | 'method'
    | 'examinationRecordID'
    | 'openTest'
    | 'classID'
    | 'assignmentItemID'
    | 'isOpenEachLook',
    string
  >
>;

export const paperRecord = maybe(
  shape({
    eid: maybeId,
    id: maybeId,
    title: text,
    subheading: text,
    notice: text,
    score: text,
    /** URL of the audio for a listening test. */
    listen: maybeText,
    /** Time limit, in seconds. */
    spend: maybeNumber,
    topic: listOf(shape({ title: text, exerNo: maybeText, score: maybeText, exercises: listOf(anything) })),
  }),
);

const savedRecord = shape({ exam: shape({ submit: maybeNumber }), used: maybeNumber });

/** Reads the autosave interval from the paper's reply. It is in the field `ticker`, outside `data`. */
const ticker = shape({ ticker: shape({ submitInterval: maybeNumber }) });

export const createdRecord = shape({ aeid: maybeId });

export interface LoadedSheet extends Partial<ResumedSheet> {
  classroom: Classroom;
  scene: ClassroomScene;
  /** Preview mode: questions can be answered, but nothing is sent. */
  isPreview: boolean;
  examID: ID;
  /** Id of the child's answer record; undefined in a preview. */
  aeid?: ID;
  paper: NonNullable<Clean<typeof paperRecord>>;
  sections: PaperSection<PaperExercise>[];
  questions: Question[];
  /** Loads a question that came without its items. */
  load?: (index: number) => Promise<Question>;
  /** The questions' numbers in the paper: "3", or "4~6" for one whose items are numbered. */
  numbers: string[];
  /** Timestamp of the last save on the platform. `used` below is the time spent on the paper so far, in milliseconds. */
  savedAt?: number;
  used: number;
  /** Autosave interval in seconds, as sent with the paper. */
  interval?: number;
  drafts?: DraftStore;
  /** Key that identifies the pupil's answers in place of `aeid`, for papers whose answer record may not exist yet. */
  record?: string;
  /** Joins written pieces into HTML; the default puts each on its own line. */
  join?: Join;
  /** Saves and hands in the paper; `classroomPaper` by default. */
  platform?: SheetPlatform<unknown, Outcome>;
}

/** The result of a hand-in. */
export interface Outcome {
  /** Id of the record in which the answers were stored. */
  aeid?: ID;
  /** True if the teacher hasn't released the answers yet; undefined if the platform's reply was lost. */
  isWithheld?: boolean;
}

function sceneOf({ examinationRecordID, type }: SheetParams): ClassroomScene {
  if (examinationRecordID) return AnswerSceneCode.exam;
  return type === 'correct' ? AnswerSceneCode.classTest : AnswerSceneCode.homework;
}

/**
 * True if the user opened the paper as unfinished: any class test, or a homework opened from its task list
 * (only then is `assignmentItemID` set). False for exams and for redoing a homework.
 */
export const isOpenedAsNew = ({ type, assignmentItemID, examinationRecordID }: SheetParams) =>
  !examinationRecordID && (type === 'correct' || Boolean(assignmentItemID));

/** Stores the answers that the platform has not accepted yet. */
const drafts = deviceStore<Draft>('answerSheets');

/** Returns a key that is unique for a pupil's answer record. */
export const recordName = ({ uid }: Classroom, record?: ID) => `${uid}/${record}`;

export function draftsOf(classroom: Classroom, record: ID): DraftStore {
  const key = recordName(classroom, record);
  // Bind the store to the account that opened the sheet, because the last draft may be written during sign-out.
  const own = drafts.of(currentAccountID());
  return { read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

async function recordFor({ request }: Classroom, params: SheetParams, sceneID: ClassroomScene, examID: ID) {
  if (Number(params.aeid) > 0) return params.aeid!;
  const { examinationRecordID, method } = params;
  const { aeid } = dataOf(
    createdRecord,
    await request.post('class/getOrCreateAeid', { _host: 'BV3_HOST', sceneID, examinationRecordID, method, examID }),
  );
  return aeid;
}

/**
 * Loads the paper with its saved answers and its draft. Resolves with undefined if there is no such paper.
 * `isCurrent` returns false once the user has left the screen or loads it again.
 */
export async function loadSheet(params: SheetParams, isCurrent = () => true): Promise<LoadedSheet | undefined> {
  const classroom = await getClassroom();
  const scene = sceneOf(params);
  const wanted = params.examID ?? openedTest.value?.examID;
  const reply = await classroom.request.jsonp('exam/getExam', {
    _host: 'DS2_HOST',
    examID: wanted,
    eid: wanted,
    sceneID: scene,
    examinationRecordID: params.examinationRecordID,
  });
  const paper = dataOf(paperRecord, reply);
  const examID = paper?.eid ?? paper?.id ?? wanted;
  if (!paper || examID === undefined) return undefined;

  const topics = paper.topic.map((topic) => ({ ...topic, exercises: topic.exercises as PaperExercise[] }));
  const exercises = topics.flatMap((topic) => topic.exercises);
  const sheet: LoadedSheet = {
    classroom,
    scene,
    examID,
    paper,
    used: 0,
    isPreview: Boolean(params.openTest),
    sections: sectionsOf(topics),
    questions: exercises.map(readQuestion),
    numbers: exercises.map((exercise) => exerciseNumber(exercise)),
    interval: ticker(reply).ticker.submitInterval,
  };
  if (sheet.isPreview) return sheet;

  const aeid = await recordFor(classroom, params, scene, examID);
  if (aeid === undefined) return undefined;
  const store = draftsOf(classroom, aeid);
  // Begin the visit before the draft is read, so that a visit that was just left can't send and drop what this one restores.
  // If the user left while the paper loaded, don't begin it, because that would stop the saves of the visits since.
  if (isCurrent()) beginVisit(recordName(classroom, aeid));
  const test = scene === AnswerSceneCode.classTest ? openedTestOf({ aeid, examID }) : undefined;
  const taken = await resumeSheet(store, (wasSent) => isHandedIn({ classroom, params, test }, aeid, wasSent), {
    isNew: isOpenedAsNew(params),
  });
  if (taken.isOver) return { ...sheet, ...taken, aeid };
  const saved = await getSavedAnswers(classroom, aeid);
  const { exam, used = 0 } = savedRecord(saved);
  return {
    ...sheet,
    ...taken,
    aeid,
    drafts: store,
    savedAt: exam.submit,
    used: Math.max(used, taken.draft?.used ?? 0),
    questions: questionsWith(sheet.questions, saved),
  };
}
