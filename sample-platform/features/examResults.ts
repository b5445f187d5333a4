/*
 * Answers a teacher's requests about one exam: the class's scores, the rate for each item, the
 * paper's outline, the examinees and one exercise in detail. The handlers turn a request parameter
 * into a number, look up a sitting, paper or exam in the school's data and reshape it into the
 * reply. Those that start from a sitting's id reply with an empty object when no sitting has it.
 * They change nothing in the school's data themselves.
 */
import type { examineeList, examPaper, examResults, exerciseRates } from '@/apps/zor/teachers/examResults/api';
import { teacherRoute } from '../classroomRoute';
import { classRecords, meanRate, scoreOfRecord } from '../school/answers';
import { classWith } from '../school/classes';
import { exercisesIn, itemsIn } from '../school/papers';
import { pupilWith } from '../school/pupils';
import type { Reply, Routes } from '../types';
import { examNoOf } from './classScan';
import { exerciseWithMembers } from './testRecords';

/** Routes for a teacher's view of an exam subject's results. */
export const routes: Routes = {
  'tms/exam/getResult': teacherRoute((_uid, { school, params }): Reply<typeof examResults> => {
    const sitting = school.sittings.get(Number(params.examinationRecordID));
    if (!sitting) return {};
    const { id, name } = classWith(sitting.classID)!;
    return {
      data: {
        examScore: sitting.paper.score,
        classes: [{ id, title: name, classNumber: 3 }],
        result: classRecords(school, sitting).map((record) => ({
          uid: record.pupil.uid,
          classID: id,
          score: scoreOfRecord(record),
        })),
      },
    };
  }),

  'tms/exercise/getScoreRate': teacherRoute((_uid, { school, params }): Reply<typeof exerciseRates> => {
    const sitting = school.sittings.get(Number(params.examinationRecordID));
    if (!sitting) return {};
    const records = classRecords(school, sitting);
    // Collects the answers to each item across all records. The number of records goes to meanRate
    // separately, because a record without an answer to the item adds nothing to that list.
    return {
      data: {
        rates: itemsIn(sitting.paper).map(({ exercise, item }) => ({
          itemID: item.id,
          exerciseID: exercise.id,
          rate: Math.round(
            meanRate(
              records.flatMap(({ answers }) => answers.filter((one) => one.item.id === item.id)),
              item.score,
              records.length,
            ),
          ),
        })),
      },
    };
  }),

  'tms/exam/getExam': teacherRoute((_uid, { school, params }): Reply<typeof examPaper> => {
    // The ID in the request is the paper's, while sittings are stored under their own keys, so all
    // of them are searched and the first with this paper wins. Without a match, the topic is
    // undefined.
    const paper = [...school.sittings.values()].find((one) => one.paper.id === Number(params.examID))?.paper;
    return {
      data: {
        topic: paper && [
          {
            exercises: exercisesIn(paper).map(({ items }) => ({
              item: items.map(({ id }) => ({ exerciseItemID: id })),
            })),
          },
        ],
      },
    };
  }),

  'tms/exam/getExaminationUserList': teacherRoute((_uid, { school, params }): Reply<typeof examineeList> => {
    // An unknown exam falls back to class 0. If classWith finds no class, the list in the reply is
    // undefined.
    const own = classWith(school.exams.find(({ id }) => id === Number(params.examinationID))?.classID ?? 0);
    return {
      data: {
        list: own?.pupils.map((uid) => ({
          id: uid,
          name: pupilWith(uid)!.name,
          class: own.name,
          examNo: examNoOf(uid),
        })),
      },
    };
  }),

  'tms/exercise/exerciseDetail': teacherRoute((_uid, { school, params }) => {
    const sitting = school.sittings.get(Number(params.examinationRecordID));
    return sitting ? { data: { exercise: exerciseWithMembers(school, sitting, params.exerciseID) } } : {};
  }),
};
