import { reactive } from 'vue';
import type { ID } from '@/core/requests';
import { scoreExploration, type ExploredQuestion } from './score';

interface Resource {
  detail?: ExploredQuestion;
  integral?: number;
  [field: string]: unknown;
}

/** An in-class exploration activity: a list of resources, the last of which is the question. */
interface Exploration {
  resource?: Resource[];
  teachingID?: ID;
  end?: boolean;
  score?: number;
  [field: string]: unknown;
}

type Held = Record<string, unknown>;

const noQuestion = () => ({
  /** True once the question is closed for answers. */
  end: false,
  exploration: {} as Exploration,
  examStatus: {} as Held,
  exercise: { list: [] as unknown[], exam: [] as unknown[], exploration: [] as ExploredQuestion[] },
  recordAnswer: {} as Held,
  reportExercise: {} as Held,
  detailExercise: {} as Held,
});

/** The question that is being answered in class. */
export const $classAnswer = reactive({
  ...noQuestion(),
  /** Unlike the fields above, this one is not reset by `init`, so it carries over to the next question. */
  recordExploration: {} as Held,

  init: () => void Object.assign($classAnswer, noQuestion()),

  setExerciseExploration(item: Exploration, teachingID: ID) {
    $classAnswer.exploration = { ...item, teachingID };
    const { id, text, item: parts = [], type } = item.resource?.at(-1)?.detail ?? {};
    $classAnswer.exercise.exploration[0] = { id, text, item: parts, type };
  },

  /** Scores the student's current answer and returns the score. */
  setExplorationResultData() {
    const { exploration, exercise, end } = $classAnswer;
    const [question] = exercise.exploration;
    if (question) exploration.score = scoreExploration(question, { isClosed: end, before: exploration.score });
    const last = exploration.resource?.at(-1);
    if (last) last.integral = 0;
    return exploration.score || '0';
  },
});

/** The class's results in a test during the lesson. */
export const $classSituation = reactive({ scoreSituation: {} as Held });
