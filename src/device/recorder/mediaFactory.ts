import { defineStore } from 'pinia';
import { reactive } from 'vue';
import { wait } from '@/core/wait';
import { prepareRecorder, startInBrowser } from './browserRecorder';
import { hasNativeRecorder, startOnPhone } from './nativeRecorder';
import type { Recorder, Recording } from './types';

/** A recorder that has not reported back this long after it was stopped never will: slow phones take seconds to close a file. */
const longestFinish = 15_000;
/** A phone's recorder needs a moment before it can be used again. */
const restTime = 200;

const failure = () => new Error('录音失败');

/** The one voice recorder of the app. */
export const useMediaFactory = defineStore('mediaFactory', () => {
  const status = reactive({
    recording: false,
    /** Taken: from the start until shortly after the result. */
    isBusy: false,
    pause: false,
  });
  let running: Promise<Recording>;
  let recorder: Recorder;
  /** Later by every pause. */
  let startTime = 0;
  let pauseTime = 0;
  let stop = () => {};

  async function finish(stopped: Promise<void>): Promise<Recording> {
    startTime = Date.now();
    let endTime: number | undefined;
    const lost = stopped.then(async () => {
      endTime = Date.now();
      recorder.stop();
      await wait(longestFinish);
      throw failure();
    });
    const { duration, ...file } = await Promise.race([recorder.result, lost]).catch(() => {
      throw failure();
    });
    return { ...file, duration: duration && duration > 0 ? duration : (endTime ?? Date.now()) - startTime };
  }

  async function record(directory: string) {
    const stopped = new Promise<void>((resolve) => {
      stop = resolve;
    });
    status.isBusy = true;
    try {
      recorder = hasNativeRecorder()
        ? await startOnPhone(directory).catch(() => {
          throw failure();
        })
        : await startInBrowser();
      status.recording = true;
      return await finish(stopped);
    } finally {
      status.recording = status.pause = false;
      setTimeout(() => {
        status.isBusy = false;
      }, restTime);
    }
  }

  /**
   * Records until `stopRecord`, into a folder below the app's own on a phone. A call
   * while a recording runs ends that one. Fails with a text for the user.
   */
  async function startRecord(directory = 'bvapp/record'): Promise<Recording> {
    if (status.recording) stopRecord();
    else if (status.isBusy) throw new Error('请稍后再试');
    else running = record(directory);
    return running;
  }

  /** Ends the recording; `startRecord` then gives its result. */
  function stopRecord() {
    resumeRecord();
    stop();
  }

  function pauseRecord() {
    if (!status.recording || status.pause) return;
    status.pause = true;
    pauseTime = Date.now();
    recorder.pause();
  }

  function resumeRecord() {
    if (!status.pause) return;
    status.pause = false;
    startTime += Date.now() - pauseTime;
    recorder.resume();
  }

  /** Loads what a browser needs for recording, so that the first tap starts at once. */
  function prepare() {
    if (!hasNativeRecorder()) prepareRecorder().catch(() => {});
  }

  return { status, startRecord, stopRecord, pauseRecord, resumeRecord, prepare };
});
