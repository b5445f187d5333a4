import type { RequestOptions } from '@/core/requests';
import { studyTrackApi, type InClassInfo, type TrackSelection } from './api';
import { homeworkOf, pointsByDay, scoreRateOf, type Homework, type ScoreRate, type Trend } from './series';

/** The data loaded for one selection of pupil, class, subject and period. */
export interface Track {
  scoreRate?: ScoreRate;
  homework?: Homework;
  inClass?: { info: InClassInfo; chart?: Trend };
}

type LoadSection = (selection: TrackSelection, track: Track, options?: RequestOptions) => Promise<void>;

const loadScoreRate: LoadSection = async (selection, track, options) => {
  track.scoreRate = scoreRateOf(await studyTrackApi(selection, options).tests(), selection.period.date, Date.now());
};

const loadHomework: LoadSection = async (selection, track, options) => {
  track.homework = homeworkOf(await studyTrackApi(selection, options).homework());
};

const loadInClass: LoadSection = async (selection, track, options) => {
  const api = studyTrackApi(selection, options);
  const info = await api.inClass();
  track.inClass = { ...track.inClass, info };
  track.inClass = { info, chart: pointsByDay(await api.inClassByDay(), selection.period.date, Date.now()) };
};

/** The sections, in loading order. */
export const enum Section {
  scoreRate,
  homework,
  inClass,
}

export const sectionLoaders = [loadScoreRate, loadHomework, loadInClass];
