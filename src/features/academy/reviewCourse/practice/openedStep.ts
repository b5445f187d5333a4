import { untilSignOut } from '@/core/storage';
import type { StudyStep } from '../api';

/** The learning step that has just been loaded, handed to `KnowledgeScreen`. After a page reload, that screen requests the step again. */
export const openedStep = untilSignOut<StudyStep>();
