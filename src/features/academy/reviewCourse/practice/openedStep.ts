import { handOver } from '@/core/storage';
import type { StudyStep } from '../api';

/** The step that its screen is opened with; a page loaded anew asks for it again. */
export const openedStep = handOver<StudyStep>();
