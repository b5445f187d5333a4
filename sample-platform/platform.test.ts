/*
 * Tests the sample platform over real HTTP, from signing in to handing in answers. All tests share
 * one server and its school, so answers stored by one test remain for the next. `ask` sends
 * queries and `post` sends forms; both return the parsed reply envelope. Most tests sign in first
 * and pass the session on as `ssk`, or as `bvssk` for classroom data.
 */
import { createHash } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startPlatform } from './platform';
import type { Reply } from './types';

let platform: Awaited<ReturnType<typeof startPlatform>>;
beforeAll(async () => {
  // The pages handler passes every request on, so no app has to be built for these tests. Without
  // a port, the system picks a free one.
  platform = await startPlatform({ pages: () => (_request, _response, next) => next() });
  // Put the test page on the platform's origin, because happy-dom blocks cross-origin requests.
  (window as unknown as { happyDOM: { setURL: (url: string) => void } }).happyDOM.setURL(platform.origin);
});
afterAll(() => platform.close());

// A counter that makes every URL unique, because happy-dom would otherwise return a cached reply.
let asked = 0;
const ask = async (place: string, route: string, params: Record<string, string> = {}) =>
  (
    await fetch(
      `${platform.origin}/${place}/index.php?${new URLSearchParams({ r: route, ...params, _t: String(++asked) })}`,
    )
  ).json() as Promise<Reply & { data: any }>;

/**
 * Signing in takes two steps: `login` issues a session, and `signin` attaches the person to it.
 * The password travels as an MD5 digest in hex.
 */
async function signIn(place: string, word: string, name: string) {
  const { ssk = '' } = await ask(place, `${word}/user/login`);
  return ask(place, `${word}/user/signin`, { ssk, name, pwd: createHash('md5').update('Marevo2026').digest('hex') });
}

it("accepts a pupil's session on every app's server, and returns the same classroom data", async () => {
  const { ssk = '', data } = await signIn('course', 'selvo', 'chenyuhang');
  expect(data).toMatchObject({ utype: 1, name: '陈宇航' });
  const wrongs = 'teachingV3/stuhomework/term';
  // The classroom server needs the classroom session `bvssk`, while `course` and `study` take the
  // main one. `teaching` accepts both kinds and gets the classroom one here.
  const [own, ...others] = await Promise.all([
    ask('classroom-east', wrongs, { ssk: data.bvssk }),
    ask('course', wrongs, { ssk }),
    ask('study', wrongs, { ssk }),
    ask('teaching', wrongs, { ssk: data.bvssk }),
  ]);
  expect(own).toMatchObject({ status: 0 });
  for (const other of others) expect(other.data).toEqual(own!.data);
});

it('signs in teachers and parents, and rejects a session on the wrong route or server', async () => {
  const teacher = await signIn('teaching', 'tsapi', 'lizhiqiang');
  expect(teacher.data).toMatchObject({ utype: 2, subjectID: 2, school: '青禾实验学校' });
  const parent = await signIn('academy', 'parents', '13800138000');
  const pupil = parent.data.children[0].ssk;
  const statusOf = async (...call: Parameters<typeof ask>) => (await ask(...call)).status;
  // A 401 means that the route exists on this server but the session does not fit: here a pupil on
  // a parents' route, then a main session on a classroom server, then a classroom session on
  // another classroom's server.
  expect(await statusOf('academy', 'parents/user/signinBySsk', { ssk: pupil })).toBe(401);
  expect(await statusOf('classroom-east', 'teachingV3/stuhomework/term', { ssk: pupil })).toBe(401);
  expect(await statusOf('classroom-west', 'teachingV3/stuhomework/term', { ssk: parent.data.bvssk })).toBe(401);
  // The server is checked before the session, so a classroom route on `academy` gives 404 and not
  // 401.
  expect(await statusOf('academy', 'teachingV3/stuhomework/term', { ssk: pupil })).toBe(404);
});

it('gives a teacher the scores of each homework paper that is due', async () => {
  const { data } = await signIn('teaching', 'tsapi', 'lizhiqiang');
  const read = async (route: string, params: Record<string, string>) =>
    (await ask('teaching', `teachingV3/${route}`, { ssk: data.bvssk, ...params })).data;
  const { list } = await read('homework/list', { classID: '301', len: '100' });
  const due = list.filter(({ date }: any) => date < Date.now());
  const records = await Promise.all(due.map(({ id }: any) => read('homework/check', { assignmentID: id })));
  const papers = records.flatMap(({ situation }) => situation.items).filter(({ examID }) => examID);
  // Guards against a hollow pass: with an empty list the loop below would check nothing.
  expect(papers.length).toBeGreaterThan(10);
  for (const { title, assignmentItemID } of papers) {
    const scores = await read('stat/examScoreDistribution', { assignmentItemID });
    // The title is the failure message, so it names the paper without scores.
    expect(scores?.distribution.length, title).toBeGreaterThan(0);
  }
});

/**
 * Route and session go in the URL and the form in the body; the platform merges both into one set
 * of parameters.
 */
const post = async (route: string, ssk: string, form: Record<string, unknown>) =>
  (
    await fetch(`${platform.origin}/course/index.php?r=${route}&ssk=${ssk}`, {
      method: 'POST',
      body: new URLSearchParams(form as Record<string, string>),
    })
  ).json() as Promise<Reply & { data: any }>;

it("resumes a saved paper, marks it once handed in, and waits for the pupil's own scores", async () => {
  const { ssk = '' } = await signIn('course', 'selvo', 'chenshihan');
  const open = async () => (await ask('course', 'selvo/evaluation/examDetail', { ssk, examID: '1002' })).data;
  const { topic, id } = await open();
  const all = topic.flatMap(({ exercises }: any) => exercises);
  // Builds a full answer from the paper itself: the right option where there are options,
  // otherwise a short written text that the pupil must score.
  const answer = (exercise: any) => ({
    exerciseID: exercise.id,
    type: exercise.type,
    items: exercise.item.map(({ exerciseItemID, question: [question] }: any) => ({
      exerciseItemID,
      ...(question.options
        ? { option: [question.options.find(({ right }: any) => right === '1').id] }
        : { answers: [{ subjectiveID: question.id, answer: '解' }] }),
    })),
  });
  // A `save` of 0 stores a draft, and 1 hands the paper in.
  const send = (save: number, exercises: unknown[]) =>
    post('selvo/evaluation/saveAnswerExam', ssk, {
      data: JSON.stringify({ exam: { examID: id, exercises }, save, used: 60_000 }),
    });
  // Null stands for the unanswered first exercise. After reopening, only the exercise at index 1
  // may have an answer id.
  await send(0, [null, answer(all[1])]);
  expect((await open()).topic.flatMap(({ exercises }: any) => exercises).map(({ aqid }: any) => Boolean(aqid))).toEqual(
    all.map((_one: unknown, index: number) => index === 1),
  );

  const {
    data: { aeid, needToSelf },
  } = await send(1, all.map(answer));
  expect(needToSelf).toBe(true);
  // Fetches the result afresh on each call, so it can show the items awaiting a score both before
  // and after the pupil's scoring.
  const waiting = async () =>
    (await ask('course', 'selvo/evaluation/getAnswerExamDetail', { ssk, answerExamID: aeid })).data.exercises
      .flatMap(({ examItemMap }: any) => examItemMap)
      .filter(({ hasSelfScore }: any) => hasSelfScore === 1);
  const written = (await waiting()).flatMap(({ answerExercises }: any) => answerExercises);
  // The bracketed names are unpacked by the server's form parser into nested lists, with one entry
  // per written answer.
  await post(
    'selvo/evaluation/selfAppraises',
    ssk,
    Object.fromEntries(
      written.flatMap(({ aexid }: any, index: number) => [
        [`data[appraise][0][${index}][aexid]`, aexid],
        [`data[appraise][0][${index}][myscore]`, 1],
      ]),
    ),
  );
  expect(await waiting()).toEqual([]);
});

it("stores a practice's answers, and locks the units after the first until the course is bought", async () => {
  const { ssk = '' } = await signIn('course', 'selvo', 'chenshihan');
  const begin = (scheduleID: number) =>
    ask('course', 'selvo/task/study', { ssk, scheduleID: String(scheduleID), typeID: '1' });
  // Unit 1002 is refused with status 66 because the course is not bought, while 1001 opens without
  // a purchase.
  expect((await begin(1002)).status).toBe(66);
  const {
    aeid,
    situation: [{ eid }],
  } = (await begin(1001)).data.content;
  const {
    data: {
      exercises: [exercise],
    },
  } = await ask('course', 'selvo/study/getExer', { ssk, id: eid });
  const {
    data: { aqid },
  } = await post('selvo/task/post', ssk, {
    'data[0][aeid]': aeid,
    'data[0][eid]': eid,
    'data[0][item][0][exerciseItemID]': exercise.item[0].exerciseItemID,
    'data[0][item][0][question][0][myAnswer][]': 7,
    'data[0][item][0][question][0][myScore]': 2,
  });
  // Opening the unit again must show the id of the stored answer, which proves that it was kept
  // and not just echoed.
  expect((await begin(1001)).data.content.situation[0]).toMatchObject({ eid, aqid });
  const stored = await ask('course', 'selvo/study/getExerResult', { ssk, aqid });
  // Form values arrive as text, so the answer 7 comes back as '7', whereas the score is returned
  // as a number.
  expect(stored.data.exercise.item[0]).toMatchObject({ myscore: 2, question: [{ myAnswer: ['7'] }] });
});
