import { useNavigation } from '@/core/navigation';
import { untilSignOut } from '@/core/storage';
import type { LiveLesson } from '../api';
import type { LiveCourseOptions } from '../options';

/** The lesson whose recording is to be played, handed to the recording screen. */
export const playedLesson = untilSignOut<LiveLesson>();

export const courseWork: NonNullable<LiveCourseOptions['work']> = {
  async playRecording(lesson) {
    playedLesson.value = lesson;
    await useNavigation().go('main.video');
  },
  openSection: ({ id }, title) => useNavigation().go('main.taskDetail', { id, title }),
};
