import { featureOptions } from '@/core/featureOptions';
import type { LoadedSheet, SheetParams } from './loadSheet';
import type { ClassroomScene } from './submitHosts';

export interface AnswerSheetOptions {
  /** Where papers come from, and with them how they are handed in. */
  load?: (params: SheetParams) => Promise<LoadedSheet | undefined>;
  /** Asked before a paper is put aside for later; with false it is not. */
  maySave?: (scene: ClassroomScene) => Promise<boolean>;
}

export const answerSheetOptions = featureOptions<AnswerSheetOptions>({});
