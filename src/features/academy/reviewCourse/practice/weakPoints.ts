import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { practisePoint, practiseWeakness } from '../api';

/** The `PracticeModule` for practising a weak point of a section, or of a whole unit. */
export const enum PointKind { section = PracticeModule.sectionPoint, unit = PracticeModule.unitPoint }

/** Storage key of the last practised point of each kind, so that its report can offer a repeat even after a page reload. */
const name = 'practisedPoints';
const kept = () => lokiService.getUserKey<Partial<Record<PointKind, ID>>>(name, {});

export function keepPoint(kind: PointKind, id?: ID) {
  lokiService.setUserKey(name, { ...kept(), [kind]: id });
}

export const keptPoint = (kind: PointKind) => kept()[kind];

/** Requests the exercises for a weak point. */
export const exercisesFor = (kind: PointKind, id?: ID) => (kind === PointKind.section ? practisePoint(id) : practiseWeakness(id));
