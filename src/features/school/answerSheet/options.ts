import { featureOptions } from '@/core/featureOptions';
import type { loadSheet } from './loadSheet';
import type { ClassroomScene } from './submitHosts';

export interface AnswerSheetOptions {
  /** Replaces the default paper loader. The result's `platform` field can also change how the paper is saved and handed in. */
  load?: typeof loadSheet;
  /** Called before "save and continue later". Resolving with false cancels it. */
  maySave?: (scene: ClassroomScene) => Promise<boolean>;
  /** If true, the overview marks a question as answered as soon as one of its items is. By default, all must be. */
  marksPartlyAnswered?: boolean;
}

export const answerSheetOptions = featureOptions<AnswerSheetOptions>({});
