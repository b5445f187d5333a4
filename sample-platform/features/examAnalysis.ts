/*
 * Analyses exam results for a pupil: place in the class, trend over earlier exams, scores per
 * question, points lost and wrong exercises. The first two routes start from an exam subject's id
 * and compare the pupil's record with those of the class. The others start from a single answer
 * record's id. Class averages are computed from the records, and the school averages are derived
 * from them. An unknown id gives null or an empty result.
 */
import type { examPoints, examStanding, losses, questionScores, wrongIDs } from '@/apps/marevo/examAnalysis/api';
import { classroomRoute } from '../classroomRoute';
import {
  classRecords,
  recordOf,
  recordWith,
  scoreOfRecord,
  wrongAnswers,
  type AnswerRecord,
  type Sitting,
} from '../school/answers';
import { scoreOf } from '../school/exercises';
import { pointsOf } from '../school/knowledge';
import { exercisesIn, numberIn } from '../school/papers';
import type { School } from '../school/school';
import { examsOf } from '../school/tests';
import type { Reply, Routes } from '../types';

/**
 * Keeps two decimals, so 71.456 becomes 71.46.
 */
const round = (value: number) => Math.round(value * 100) / 100;
/**
 * The divisor is at least 1, so an empty list averages to 0 instead of NaN.
 */
const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / Math.max(1, values.length);

/**
 * Searches the subjects of all exams, since the request names only the subject's id and not its
 * exam. The id arrives as an untyped parameter and is converted before comparing.
 */
const subjectWith = (school: School, id: unknown) =>
  school.exams.flatMap(({ subjects }) => subjects).find((one) => one.id === Number(id));

const bandCount = 5;

/** Splits the score range into five equal bands and counts the class's pupils in each. `involveUser` marks the band of the record `own`. */
function bandsOf(school: School, sitting: Sitting, own: AnswerRecord) {
  // With a paper of 150, a score of 100 gives 3.33 and falls into band 3. Full marks would give 5,
  // one past the last band, so the minimum moves them into band 4.
  const bandOf = (record: AnswerRecord) =>
    Math.min(bandCount - 1, Math.floor((scoreOfRecord(record) / sitting.paper.score) * bandCount));
  const records = classRecords(school, sitting);
  // The bands run from lowest to highest. A pupil who did not submit is marked in none of them.
  return Array.from({ length: bandCount }, (_, band) => ({
    percentage: `${band * 20}-${(band + 1) * 20}%`,
    number: records.filter((record) => bandOf(record) === band).length,
    involveUser: Number(own.state === 'submitted' && bandOf(own) === band),
  }));
}

/** Makes up the whole grade's average from a class average, by taking slightly less. */
const ofSchool = (average: number) => round(average * 0.96);

/**
 * Adds up the items of one exercise. An unanswered exercise or an answer without a score adds 0,
 * so averages built on this include pupils who left it out.
 */
const scoreIn = ({ answers }: AnswerRecord, exerciseID: number) =>
  answers.filter(({ exercise }) => exercise.id === exerciseID).reduce((sum, { score = 0 }) => sum + score, 0);

export const routes: Routes = {
  'tms/exam/getUserExaminationRecordAnalysis': classroomRoute((uid, { school, params }): Reply<typeof examStanding> => {
    const asked = subjectWith(school, params.examinationRecordID);
    if (!asked) return { data: null };
    // Takes the finished exams in the same subject as the one asked about. They are sorted oldest
    // first, because the trend is read in time order and its first row is treated differently.
    const taken = examsOf(school, uid, 'over')
      .flatMap(({ title, subjects }) =>
        subjects.filter(({ subject }) => subject === asked.subject).map(({ sitting }) => ({ title, sitting })),
      )
      .sort((one, other) => one.sitting.given - other.sitting.given);
    return {
      data: {
        scoreDistributed: { list: bandsOf(school, asked.sitting, recordOf(school, asked.sitting, uid)) },
        scoreTrend: taken.map(({ title, sitting }, index) => {
          const record = recordOf(school, sitting, uid);
          // An average of 72.5 gives a school average of 72.5 * 0.96 = 69.6.
          const average = round(mean(classRecords(school, sitting).map(scoreOfRecord)));
          const isThere = record.state === 'submitted';
          // A missed exam stays in the trend with a null score and an aeid of 0, so the class
          // average is still shown for it.
          return {
            title,
            startTime: sitting.given,
            userScore: isThere ? scoreOfRecord(record) : null,
            classScoreAvg: average,
            schoolScoreAvg: ofSchool(average),
            // Leave out `aeid` for the oldest exam, so that the apps also meet a row without one.
            ...(index && { aeid: isThere ? record.aeid : 0 }),
          };
        }),
      },
    };
  }),

  'tms/exam/getUserExaminationRecordExerciseAnalysis': classroomRoute(
    (uid, { school, params }): Reply<typeof questionScores> => {
      const sitting = subjectWith(school, params.examinationRecordID)?.sitting;
      if (!sitting) return { data: [] };
      // If the pupil has no answers in this record, every userScore below comes out as 0.
      const own = recordOf(school, sitting, uid);
      const records = classRecords(school, sitting);
      // The reply is keyed by section title, so the titles within a paper must differ for each
      // section to keep its own entry.
      return {
        data: Object.fromEntries(
          sitting.paper.sections.map(({ title, exercises }) => [
            title,
            exercises.map(({ id }) => {
              const average = round(mean(records.map((record) => scoreIn(record, id))));
              return {
                exerNo: String(numberIn(sitting.paper, id)),
                userScore: scoreIn(own, id),
                classScoreAvg: average,
                schoolScoreAvg: ofSchool(average),
              };
            }),
          ]),
        ),
      };
    },
  ),

  'tms/exam/getAeWrongSituation': classroomRoute((_uid, { school, params }): Reply<typeof losses> => {
    const record = recordWith(school, Number(params.aeid));
    if (!record) return { data: null };
    // The loss is the full score minus what was earned, so an unanswered exercise loses
    // everything. An exercise worth 5 with 2 points earned has lost 3.
    const exercises = exercisesIn(record.sitting.paper).map((exercise) => ({
      ...exercise,
      full: scoreOf(exercise),
      lost: scoreOf(exercise) - scoreIn(record, exercise.id),
    }));
    // Gives 0 for both totals when the list is empty, so a difficulty level without exercises
    // still appears in the reply.
    const sum = (list: typeof exercises) => ({
      loseScore: list.reduce((all, { lost }) => all + lost, 0),
      totalScore: list.reduce((all, { full }) => all + full, 0),
    });
    // The types come in the order in which they first appear in the paper. Difficulty 3 still
    // counts as simple and 6 as medium, so the three groups cover each exercise once.
    return {
      data: {
        exerTypes: [...new Set(exercises.map(({ type }) => type))].map((type) => ({
          type,
          loseScore: sum(exercises.filter((one) => one.type === type)).loseScore,
        })),
        exerDiff: {
          simple: sum(exercises.filter(({ difficulty }) => difficulty <= 3)),
          medium: sum(exercises.filter(({ difficulty }) => difficulty > 3 && difficulty <= 6)),
          hardest: sum(exercises.filter(({ difficulty }) => difficulty > 6)),
        },
      },
    };
  }),

  'tms/exam/getAeTagSituation': classroomRoute((_uid, { school, params }): Reply<typeof examPoints> => {
    const record = recordWith(school, Number(params.aeid));
    // The knowledge points are computed for a list of records, so the single record is wrapped in
    // an array.
    return {
      data: record ? pointsOf([record]).map(({ id, name, rate }) => ({ tagID: id, name, avgScoreRate: rate })) : [],
    };
  }),

  'tms/exam/getAeWrongIDs': classroomRoute((_uid, { school, params }): Reply<typeof wrongIDs> => {
    const record = recordWith(school, Number(params.aeid));
    // An exercise with several wrong items appears once, thanks to the Set. Pupil number 12 and
    // exercise 345 give 120345, and ids stay distinct between pupils as long as exercise ids are
    // below 10,000.
    return {
      data: {
        wrongIDs: record
          ? [...new Set(wrongAnswers(record).map(({ exercise }) => record.pupil.no * 10_000 + exercise.id))]
          : [],
      },
    };
  }),
};
