import { defineStore } from 'pinia';
import { reactive } from 'vue';
import { wait } from '@/core/wait';
import { prepareRecorder, startInBrowser } from './browserRecorder';
import { hasNativeRecorder, startOnPhone } from './nativeRecorder';
import type { Recorder, Recording } from './types';

/** Milliseconds to wait for the recording after it is stopped. The limit is generous, because slow phones take seconds to close a file. */
const longestFinish = 15_000;
/** Milliseconds that a phone's recorder needs before it can be used again. */
const restTime = 200;

const failure = () => new Error('录音失败');

/** The app's single voice recorder. */
export const useMediaFactory = defineStore('mediaFactory', () => {
  const status = reactive({
    recording: false,
    /** True from the start of a recording until `restTime` ms after it has ended. No new recording can start meanwhile. */
    isBusy: false,
    pause: false,
  });
  let recorder: Recorder;
  /** Time at which the recording started, shifted forward by each pause so that pauses don't count towards the duration. */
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
   * Records until `stopRecord`. On a phone, the file goes into `directory` below the app's folder. Rejects with a
   * message for the user. A call during a recording only stops that recording and rejects, because the result
   * belongs to the screen that started it.
   */
  async function startRecord(directory = 'bvapp/record'): Promise<Recording> {
    if (status.recording) stopRecord();
    if (status.isBusy) throw new Error('请稍后再试');
    return record(directory);
  }

  /** Stops the recording; the promise from `startRecord` then resolves. */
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

  /** Preloads the browser's recording library, so that the first tap starts recording immediately. */
  function prepare() {
    if (!hasNativeRecorder()) prepareRecorder().catch(() => {});
  }

  return { status, startRecord, stopRecord, pauseRecord, resumeRecord, prepare };
});
