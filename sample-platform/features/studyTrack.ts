import type { Call, Routes } from '../types';

/** A child's results over the last half year, made up anew for each day so that there are always recent ones. */

const day = 86_400_000;
const hour = 3_600_000;

/** What each child is like: usual score rate, share of homework on time, points in a lesson. */
const characters: Record<number, { rate: number; onTime: number; points: number }> = {
  52001: { rate: 84, onTime: 0.86, points: 9 },
  62002: { rate: 92, onTime: 1, points: 6 },
  52004: { rate: 71, onTime: 0.6, points: 4 },
};

const tests = [
  { title: '第三单元练习', type: 1 },
  { title: '课堂小测：重点回顾', type: 2 },
  { title: '周末作业', type: 1 },
  { title: '第三单元测试', type: 3 },
  { title: '同步课程任务', type: 5 },
  { title: '月考', type: 4 },
  { title: '错题巩固练习', type: 1 },
  { title: '期中考试', type: 4 },
];

/** Between 0 and 1, the same for the same numbers. */
const chance = (...seeds: number[]) => {
  const noise = Math.sin(seeds.reduce((sum, seed, index) => sum + seed * (12.9898 + index * 65.1), 0)) * 43758.5453;
  return noise - Math.floor(noise);
};

const rate = (value: number) => Math.round(Math.min(100, Math.max(0, value)) * 10) / 10;

/** The school days of the asked period, the latest first, each with its number of days ago. */
function schoolDays({ begin, end }: Call['params']) {
  const today = new Date().setHours(0, 0, 0, 0);
  return Array.from({ length: 181 }, (_, daysAgo) => ({ daysAgo, date: today - daysAgo * day }))
    .filter(({ date }) => date >= Number(begin) && date < Number(end) && ![0, 6].includes(new Date(date).getDay()));
}

function asked({ params }: Call) {
  const uid = Number(params.uid);
  return { uid, subject: Number(params.subjectID) || 1, child: characters[uid] ?? characters[52001]! };
}

function testRecords(call: Call) {
  const { uid, subject, child } = asked(call);
  return schoolDays(call.params)
    .filter(({ daysAgo }) => chance(uid, subject, daysAgo) < 0.45)
    .map(({ daysAgo, date }) => {
      const test = tests[Math.floor(chance(subject, daysAgo) * tests.length)]!;
      const wasThere = chance(uid, daysAgo, 3) > 0.06;
      const scoreRate = rate(child.rate + (chance(uid, subject, daysAgo, 1) - 0.5) * 24);
      return {
        ...test,
        date: date + (8 + Math.floor(chance(daysAgo, 2) * 8)) * hour,
        scoreRateAvg: rate(77 + (chance(subject, daysAgo, 5) - 0.5) * 14),
        studentTotal: 46,
        examinationRecordID: 700_000 + subject * 1000 + daysAgo,
        ...(wasThere && { answerExamID: 800_000 + subject * 1000 + daysAgo, scoreRate, score: Math.round(scoreRate), wrongTotal: Math.round((100 - scoreRate) / 6) }),
      };
    })
    .filter(({ date }) => date < Number(call.params.end));
}

function homework(call: Call) {
  const { uid, subject, child } = asked(call);
  const given = schoolDays(call.params).filter(({ daysAgo }) => chance(subject, daysAgo, 7) < 0.8);
  const late = given.filter(({ daysAgo }) => chance(uid, subject, daysAgo, 8) > child.onTime);
  const missing = late.filter(({ daysAgo }) => chance(uid, daysAgo, 9) < 0.35);
  return { submitIntime: given.length - late.length, submitOvertime: late.length - missing.length, unSubmit: missing.length };
}

function daysInClass(call: Call) {
  const { uid, subject, child } = asked(call);
  return schoolDays(call.params)
    .filter(({ daysAgo }) => chance(subject, daysAgo, 11) < 0.7)
    .reverse()
    .map(({ daysAgo, date }) => ({
      date,
      myScore: Math.round(child.points * (0.4 + chance(uid, subject, daysAgo, 12) * 1.2)),
      classScoreAvg: Math.round((4 + chance(subject, daysAgo, 13) * 3) * 10) / 10,
    }));
}

export const routes: Routes = {
  'traceV3/stuExercise/getRecord': { for: 'classroom', answer: (call) => ({ data: { records: testRecords(call) } }) },
  'traceV3/stuHomework/submitSituation': { for: 'classroom', answer: (call) => ({ data: homework(call) }) },
  'traceV3/stuInclass/situation': {
    for: 'classroom',
    answer(call) {
      const scoreTotal = daysInClass(call).reduce((sum, { myScore }) => sum + myScore, 0);
      const interactionScore = Math.round(scoreTotal * 0.7);
      const rank = Math.max(1, 22 - asked(call).child.points * 2);
      return { data: { scoreTotal, interactionScore, explorationScore: scoreTotal - interactionScore, rank: scoreTotal ? rank : undefined } };
    },
  },
  'traceV3/stuInclass/scoreByDay': {
    for: 'classroom',
    answer(call) {
      const days = daysInClass(call);
      return { data: { record: days.length ? Object.fromEntries(days.map(({ date, ...scores }) => [date, scores])) : undefined } };
    },
  },
};
