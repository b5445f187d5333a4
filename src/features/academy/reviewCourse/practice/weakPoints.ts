import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { practisePoint, practiseWeakness } from '../api';

/** The `PracticeModule` for practising a weak knowledge point, depending on whether it was found in a section or in a whole unit. */
export const enum PointKind {
  section = PracticeModule.sectionPoint,
  unit = PracticeModule.unitPoint,
}

/**
 * Storage key for the id of the last practised knowledge point of each `PointKind`. With it,
 * the report screen can offer "practise again" even after a page reload.
 */
const name = 'practisedPoints';
const kept = () => lokiService.getUserKey<Partial<Record<PointKind, ID>>>(name, {});

export function keepPoint(kind: PointKind, id?: ID) {
  lokiService.setUserKey(name, { ...kept(), [kind]: id });
}

export const keptPoint = (kind: PointKind) => kept()[kind];

export const exercisesFor = (kind: PointKind, id?: ID) =>
  kind === PointKind.section ? practisePoint(id) : practiseWeakness(id);
