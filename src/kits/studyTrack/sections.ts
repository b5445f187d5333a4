import { appConf } from '@/core/config/appConf';
import { $request, type RequestOptions } from '@/core/requests';
import type { ChildRecord } from '@/core/session';
import { endOfTests, type Period } from './periods';
import {
  homeworkOf, pointsByDay, scoreRateOf, type DayRecords, type Homework, type ScoreRate, type TestRecord, type Trend,
} from './series';

/** Whose study track, and which part of it. */
export interface TrackSelection {
  child: ChildRecord;
  classID: string | number;
  subjectID: string | number;
  period: Period;
}

export interface InClassInfo {
  scoreTotal?: number;
  rank?: number;
  interactionScore?: number;
  explorationScore?: number;
}

/** What has been loaded for one selection. */
export interface Track {
  scoreRate?: ScoreRate;
  homework?: Homework;
  inClass?: { info: InClassInfo; chart?: Trend };
}

type LoadSection = (selection: TrackSelection, track: Track, options?: RequestOptions) => Promise<void>;

/** Asks the child's classroom server, also when another child has been selected before the last answer. */
function askFor({ child, classID, subjectID, period }: TrackSelection, options?: RequestOptions) {
  const fixed = {
    _host: appConf.TRACE3_HOST, ssk: child.bvinfo?.ssk, uid: child.bvinfo?.uid, classID, subjectID, begin: period.date,
  };
  return <T>(route: string, end = Date.now()) => $request.jsonp<T | undefined>(route, { ...fixed, end }, options);
}

const loadScoreRate: LoadSection = async (selection, track, options) => {
  const end = endOfTests(selection.period, Date.now());
  const { data } = await askFor(selection, options)<{ records?: TestRecord[] }>('stuExercise/getRecord', end);
  track.scoreRate = scoreRateOf(data?.records ?? [], selection.period.date, Date.now());
};

const loadHomework: LoadSection = async (selection, track, options) => {
  const { data } = await askFor(selection, options)<Homework>('stuHomework/submitSituation');
  track.homework = homeworkOf(data);
};

const loadInClass: LoadSection = async (selection, track, options) => {
  const ask = askFor(selection, options);
  const info = (await ask<InClassInfo>('stuInclass/situation')).data ?? {};
  track.inClass = { ...track.inClass, info };
  const { data } = await ask<{ record?: DayRecords }>('stuInclass/scoreByDay');
  track.inClass = { info, chart: pointsByDay(data?.record, selection.period.date, Date.now()) };
};

/** In the order in which they are loaded. */
export const sectionLoaders = [loadScoreRate, loadHomework, loadInClass];
