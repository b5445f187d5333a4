import { createHash, randomBytes } from 'node:crypto';
import type { Session } from '../types';
import { albums, type Album } from './albums';
import type { AnswerRecord, Sitting } from './answers';
import { classes } from './classes';
import { currentHomework, homeworkAfter, type Homework, type Progress } from './homework';
import { learning, type Learning } from './learning';
import { lessonsOf, type Lesson } from './lessons';
import { appraisals, dialogues, schoolNotices, systemMessages } from './messages';
import { children, parents, teachers, type Teacher } from './people';
import { classTests, exams, type ClassTest, type Exam } from './tests';
import { day } from './time';
import type { Review } from './wrongQuestions';

/** The sample school's current state. Changes made through the app persist until a reset. */
export interface School {
  parents: typeof parents;
  children: typeof children;
  teachers: Teacher[];
  classes: typeof classes;
  /** The lessons held so far. Within each class, the latest comes first. */
  lessons: Lesson[];
  homework: Homework[];
  classTests: ClassTest[];
  exams: Exam[];
  /** Every paper given to a class, by sitting id. */
  sittings: Map<number, Sitting>;
  /** Pupils' answers. Read them through `recordOf`, which generates them on first use. */
  records: Map<number, AnswerRecord>;
  /** Each pupil's progress in each homework. Read it through `progressOf`, which generates it on first use. */
  progress: Map<string, Progress>;
  reviews: Map<number, Review>;
  readReports: Set<string>;
  systemMessages: ReturnType<typeof systemMessages>;
  notices: ReturnType<typeof schoolNotices>;
  appraisals: ReturnType<typeof appraisals>;
  dialogues: ReturnType<typeof dialogues>;
  albums: Album[];
  /** Each child's academy tests and courses, by academy uid. Read it through `learningOf`. */
  learning: Record<number, Learning>;
  sessions: Map<string, Session>;
  /** Returns a feature's own state, stored under `name` and created by `first` on first use. */
  feature: <T extends object>(name: string, first: () => T) => T;
}

/** Creates a session with a fixed key for each person, so that sign-ins survive a restart or reset of the platform. */
function standingSessions(): School['sessions'] {
  const sessions: Session[] = [
    ...parents.map(({ uid }) => ({ person: 'parent' as const, id: uid })),
    ...children.map(({ uid }) => ({ person: 'pupil' as const, id: uid })),
    ...teachers.map(({ uid }) => ({ person: 'teacher' as const, id: uid })),
    ...children.flatMap(({ uid, classroom }) =>
      classroom ? [{ person: 'pupil' as const, id: uid, server: classroom.server }] : [],
    ),
  ];
  return new Map(sessions.map((session) => [createHash('md5').update(JSON.stringify(session)).digest('hex'), session]));
}

export function openSchool(): School {
  const features = new Map<string, object>();
  const lessons = classes.flatMap(lessonsOf);
  const after = lessons.map(homeworkAfter).filter(({ due }) => due < Date.now() - day);
  const homework = [...currentHomework(), ...after].sort((one, other) => other.due - one.due);
  const tests = classTests().sort((one, other) => other.sitting.given - one.sitting.given);
  const allExams = exams();
  const sittings = [
    ...lessons.flatMap(({ practice }) => practice ?? []),
    ...homework.flatMap(({ items }) => items.flatMap(({ sitting }) => sitting ?? [])),
    ...tests.map(({ sitting }) => sitting),
    ...allExams.flatMap(({ subjects }) => subjects.map(({ sitting }) => sitting)),
  ];
  return {
    parents: structuredClone(parents),
    children: structuredClone(children),
    teachers: structuredClone(teachers),
    classes,
    lessons,
    homework,
    classTests: tests,
    exams: allExams,
    sittings: new Map(sittings.map((sitting) => [sitting.id, sitting])),
    records: new Map(),
    progress: new Map(),
    reviews: new Map(),
    readReports: new Set(),
    systemMessages: systemMessages(),
    notices: schoolNotices(),
    appraisals: appraisals(),
    dialogues: dialogues(),
    albums: albums(),
    learning: learning(),
    sessions: standingSessions(),
    feature: (name, first) => {
      if (!features.has(name)) features.set(name, structuredClone(first()));
      return features.get(name) as ReturnType<typeof first>;
    },
  };
}

/** Returns a session key for `wanted`. A signed-in person's existing session is reused; otherwise a new session is created. */
export function sessionOf(school: School, wanted: Session): string {
  const known = [...school.sessions].find(
    ([, { id, server }]) => wanted.id !== undefined && id === wanted.id && server === wanted.server,
  );
  if (known) return known[0];
  const ssk = randomBytes(12).toString('hex');
  school.sessions.set(ssk, wanted);
  return ssk;
}
