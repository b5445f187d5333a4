/*
 * Checks where `openFeature` leads for a given child and options: a screen of this app, a screen
 * of the dremo sub-app, or a toast. Each test signs in a parent with `signIn`, opens a feature,
 * and then reads the calls recorded by `go`, `goDremo` or a stubbed `showTip`. The last test takes
 * the same path through a tapped tile.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { useAppState } from '@/core/launcher/appState';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { noCourses } from '@/kits/pupil/courses';
import FeatureTiles from './FeatureTiles.vue';
import type { FeatureName, FeatureOptions } from './features';
import { openFeature } from './openFeature';

let go: ReturnType<typeof fakeNavigation>;
/**
 * Shared by all tests, so its calls are cleared before each one, while `go` is created anew.
 */
const goDremo = vi.fn();

beforeEach(() => {
  goDremo.mockReset();
  go = fakeNavigation();
  useAppState().goDremo = goDremo;
});

const classroom = { uid: 10, schoolTypeID: 2 };
/**
 * The parent and the child get different `ssk` values, so that a test can tell whose session was
 * passed on. Fields in `child` override the defaults.
 */
const signIn = (child: object) =>
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: [{ uid: 1, ssk: 'child', name: 'a', ...child }] } });
/**
 * Replaces whole top-level entries: `{ joinStat: { syncCourse: 1 } }` drops the other `joinStat`
 * counts.
 */
const courses = (changes: object) => ({ courses: { ...noCourses(), ...changes } });
const record = (sceneID: number) => ({ record: { aeid: 5, examID: 6, sceneID } });

// Classroom features pass the classroom uid 10, whereas `studyReport` passes the child's own uid
// 1. `scoreCourse` leads to `main.perfectChildStep1` because this child has no `areaID`.
it.each<[FeatureName, FeatureOptions, string, object | undefined]>([
  ['KZHomework', {}, 'main.homeworkAll', { uid: 10, schoolTypeID: 2, type: 6 }],
  ['studyTrack', {}, 'main.stuStudyTrack', { uid: 10, schoolTypeID: 2, name: 'a' }],
  ['studyReport', courses({ trevin: { status: 1 } }), 'main.learningRecord', { uid: 1 }],
  ['studyReport', courses({ trevin: { status: 2 } }), 'main.buyIntroduce365', {}],
  ['studyReport', {}, 'main.buyIntroduce365', {}],
  ['syncCourse', courses({}), 'main.buyIntroduce', { type: 2 }],
  ['mathCourse', courses({}), 'main.buyIntroduce', { type: 1 }],
  ['mathCourse', courses({ joinStat: { mathClearance: 1 } }), 'main.selvo', {}],
  ['scoreCourse', courses({}), 'main.perfectChildStep1', {}],
])('%s with %j opens %s', (name, options, state, params) => {
  signIn({ bvinfo: classroom });
  openFeature(name, options);
  expect(go).toHaveBeenCalledExactlyOnceWith(state, params);
});

// Scene 139 equals `courseEvaluation` and so adds `sync`; scene 111 leaves it out.
it.each<[FeatureName, FeatureOptions, string, object]>([
  ['syncCourse', courses({ joinStat: { syncCourse: 1 } }), 'main.courseIndex', {}],
  [
    'studentReport',
    record(139),
    'main.studentReport',
    { answerExamID: 5, examID: 6, title: '测评记录报告', sync: 'true' },
  ],
  ['studentReport', record(111), 'main.studentReport', { answerExamID: 5, examID: 6, title: '测评记录报告' }],
])(
  "%s with %j opens the sub-app with the child's session, and passes the parent's session for orders",
  (name, options, state, params) => {
    signIn({});
    openFeature(name, options);
    expect(goDremo).toHaveBeenCalledExactlyOnceWith(state, { ...params, ssk: 'child', hostSsk: 'parent' });
  },
);

// With no children the first message appears; a child without `bvinfo` then gives the second.
it('shows a toast when a classroom feature cannot be opened', () => {
  const showTip = vi.fn();
  usePrompt().showTip = showTip;
  useUser().loginEnd({ data: { uid: 9, children: [] } });
  openFeature('homework');
  signIn({});
  openFeature('homework');
  expect(showTip.mock.calls).toEqual([['请添加孩子'], ['当前孩子没有关联Banvo账号！']]);
  expect(go).not.toHaveBeenCalled();
});

it("a tapped tile opens its feature with the screen's options", () => {
  signIn({ bvinfo: classroom });
  const { root } = openScreen(
    FeatureTiles,
    {},
    { tiles: [{ name: 'photoList', title: '班级相册', icon: 'i' }], options: { classID: 3 } },
  );
  root.querySelector('button')!.click();
  expect(go).toHaveBeenCalledExactlyOnceWith('main.classAlbumTab', { classID: 3 });
});
