import { handOver } from '@/core/storage';
import type { StudyStep } from '../api';

/** The loaded step, handed to `KnowledgeScreen`. After a page reload, that screen requests it again. */
export const openedStep = handOver<StudyStep>();
