import { expect, it } from 'vitest';
import { effectScope, nextTick, shallowRef } from 'vue';
import { RequestFailure, type ReplyEnvelope, type RequestService } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { TrackSelection } from './api';
import { useStudyTrack } from './useStudyTrack';

interface Asked {
  route: string;
  classID: unknown;
  answer: (data: unknown) => Promise<void>;
  refuse: () => Promise<void>;
}

const settle = () => new Promise<void>((resolve) => setTimeout(resolve));

function setUp() {
  const asked: Asked[] = [];
  const jsonp: RequestService['jsonp'] = (route, params) =>
    new Promise<ReplyEnvelope>((resolve, reject) => {
      asked.push({
        route,
        classID: params?.classID,
        answer: (data) => {
          resolve({ data });
          return settle();
        },
        refuse: () => {
          reject(new RequestFailure('transport', {}));
          return settle();
        },
      });
    });
  const classroom = { uid: 11, request: { jsonp } } as Classroom;
  const select = (classID: number): TrackSelection => ({
    classroom,
    classID,
    subjectID: 2,
    period: { name: '最近7天', date: 0 },
  });
  const selection = shallowRef<TrackSelection | undefined>(select(1));
  const track = effectScope().run(() => useStudyTrack(() => selection.value, {}))!;
  return { asked, selection, select, track };
}

it('loads the sections that have scrolled into view, one after another', async () => {
  const { asked, track } = setUp();
  track.see(0);
  track.see(1);
  expect(asked).toHaveLength(1);
  await asked[0]!.answer(null);
  await asked[1]!.answer({ submitIntime: 2 });
  expect(asked.map(({ route }) => route)).toEqual(['stuExercise/getRecord', 'stuHomework/submitSituation']);
  track.see(2);
  await asked[2]!.answer({ rank: 3 });
  expect(track.track.value).toMatchObject({ homework: { submitIntime: 2 }, inClass: { info: { rank: 3 } } });
  expect(asked[3]!.route).toBe('stuInclass/scoreByDay');
});

it('stores a late reply under the selection it was requested for', async () => {
  const { asked, selection, select, track } = setUp();
  track.see(0);
  track.see(1);
  selection.value = select(2);
  await nextTick();
  await asked[0]!.answer({ records: [{ date: 1, wrongTotal: 9 }] });
  expect(track.track.value).toEqual({});
  expect(asked.map(({ classID }) => classID)).toEqual([1, 2]);
  await asked[1]!.answer({ records: [{ date: 1, wrongTotal: 4 }] });
  expect(track.track.value.scoreRate!.wrongTotal).toBe(4);
  selection.value = select(1);
  expect(track.track.value.scoreRate!.wrongTotal).toBe(9);
});

it('does not reload a failed section until it is retried', async () => {
  const { asked, track } = setUp();
  track.see(1);
  await asked[0]!.refuse();
  expect([track.hasFailed(0), track.hasFailed(1), asked.length]).toEqual([true, false, 1]);
  void track.retry();
  expect(track.hasFailed(0)).toBe(false);
  await asked[1]!.answer({});
  expect(asked[2]!.route).toBe('stuHomework/submitSituation');
});

it('loads only the shown section, and only once, when sections are shown one at a time', async () => {
  const { asked, selection, select, track } = setUp();
  track.show(0);
  track.show(1);
  await asked[1]!.answer({ submitIntime: 2 });
  await asked[0]!.answer({});
  track.show(0);
  track.show(1);
  selection.value = select(2);
  await nextTick();
  expect(asked.map(({ route, classID }) => `${route} ${String(classID)}`)).toEqual([
    'stuExercise/getRecord 1',
    'stuHomework/submitSituation 1',
    'stuHomework/submitSituation 2',
  ]);
});
