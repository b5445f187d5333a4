import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { practisePoint, practiseWeakness } from '../api';

/** Weak points are practised under numbers of their own: those of a section, and those of a whole unit. */
export const enum PointKind { section = PracticeModule.sectionPoint, unit = PracticeModule.unitPoint }

/** The point practised last of each kind: its report, which may be opened anew, offers it again. */
const name = 'practisedPoints';
const kept = () => lokiService.getUserKey<Partial<Record<PointKind, ID>>>(name, {});

export function keepPoint(kind: PointKind, id?: ID) {
  lokiService.setUserKey(name, { ...kept(), [kind]: id });
}

export const keptPoint = (kind: PointKind) => kept()[kind];

/** The exercises for a weak point, as the platform hands them out. */
export const exercisesFor = (kind: PointKind, id?: ID) => (kind === PointKind.section ? practisePoint(id) : practiseWeakness(id));
