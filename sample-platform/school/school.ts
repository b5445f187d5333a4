import { createHash, randomBytes } from 'node:crypto';
import type { Session } from '../types';
import { children, parents } from './people';

/** The sample school as it stands: what the app changes stays changed until a reset. */
export interface School {
  parents: typeof parents;
  children: typeof children;
  sessions: Map<string, Session>;
  /** What a feature keeps, under its own name. */
  feature: <T extends object>(name: string, first: () => T) => T;
}

/** Who is signed in stays so when the platform starts again or is reset. */
function standingSessions(): School['sessions'] {
  const sessions: Session[] = [
    ...parents.map(({ uid }) => ({ kind: 'parent' as const, uid })),
    ...children.map(({ uid }) => ({ kind: 'child' as const, uid })),
    ...children.flatMap(({ classroom }) => (classroom ? [{ kind: 'classroom' as const, uid: classroom.uid, server: classroom.server }] : [])),
  ];
  return new Map(sessions.map((session) => [createHash('md5').update(JSON.stringify(session)).digest('hex'), session]));
}

export function openSchool(): School {
  const features = new Map<string, object>();
  return {
    parents: structuredClone(parents),
    children: structuredClone(children),
    sessions: standingSessions(),
    feature: (name, first) => {
      if (!features.has(name)) features.set(name, structuredClone(first()));
      return features.get(name) as ReturnType<typeof first>;
    },
  };
}

/** The session of a person, opened when there is none yet. */
export function sessionOf(school: School, wanted: Session): string {
  const known = [...school.sessions].find(([, { kind, uid, server }]) =>
    wanted.kind !== 'device' && kind === wanted.kind && uid === wanted.uid && server === wanted.server);
  if (known) return known[0];
  const ssk = randomBytes(12).toString('hex');
  school.sessions.set(ssk, wanted);
  return ssk;
}
