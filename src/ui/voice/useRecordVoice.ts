import { computed, onScopeDispose, ref, watch } from 'vue';
import { useBackButton, useNavigation } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { playTime } from '@/core/text/time';
import { mayRecord, useMediaFactory, type Recording } from '@/device/recorder';
import { stopVoices } from './useVoice';

/** How the record button works. `tap`: one tap starts and another stops. `hold`: it records while it is held down. */
export type RecordMode = 'tap' | 'hold';

const shortest = 1000;

const modes = {
  tap: {
    idle: '点击录音',
    tooShort: '录音时间过短',
    limit: 300,
    atLimit: '',
    purposes: ['用于录音答题', '用于保存录音文件'],
    minuteDigits: 2,
  },
  hold: {
    idle: '按住 说话',
    tooShort: '按键时间过短',
    // Maximum length in seconds. It keeps the voice messages of a chat below one minute.
    limit: 59,
    atLimit: '已满1分钟，录音已自动发送',
    purposes: ['用于录音发送语音消息', '有存储权限才能从存储空间获取录音内容'],
    minuteDigits: 1,
  },
} as const;

/**
 * Controls a voice recording, with its timer and status text. `done` gets the recording, or undefined
 * if it was discarded, too short or failed; any error has already been shown.
 */
export function useRecordVoice(mode: RecordMode, done: (recording?: Recording) => void) {
  const texts = modes[mode];
  const limit = (mode === 'tap' && useAppProfile().longestRecording) || texts.limit;
  const mediaFactory = useMediaFactory();
  const { showTip } = usePrompt();

  const isActive = ref(false);
  /** True if the current recording will be discarded when it ends. */
  const isDiscarded = ref(false);
  const seconds = ref(0);
  /** True until the user ends the recording. From then on it can't be discarded, although the phone may need seconds to close its file. */
  const isWanted = ref(false);
  let startTime = 0;

  const rvText = computed(() => {
    if (!isActive.value) return texts.idle;
    if (isDiscarded.value) return '松手取消发送';
    return seconds.value ? playTime(seconds.value, texts.minuteDigits) : '准备中';
  });

  const isRecording = () => isActive.value && mediaFactory.status.recording;
  // The back key would close the recorder and discard the recording.
  useBackButton(undefined, isRecording);
  watch(isRecording, (hasBegun, _, onCleanup) => {
    if (!hasBegun) return;
    const from = Date.now();
    const tick = setInterval(() => {
      // Freeze the timer after a stop, while the recorder closes its file.
      if (!isWanted.value) return;
      seconds.value = Math.floor((Date.now() - from) / 1000);
      if (seconds.value < limit) return;
      clearInterval(tick);
      if (!isDiscarded.value) showTip(texts.atLimit);
      stop();
    }, 1000);
    onCleanup(() => clearInterval(tick));
  });

  function judge(recording: Recording) {
    if (isDiscarded.value) return undefined;
    if (recording.duration >= shortest) return recording;
    showTip(texts.tooShort);
    return undefined;
  }

  async function start() {
    if (isActive.value) return;
    isActive.value = isWanted.value = true;
    isDiscarded.value = false;
    stopVoices();
    seconds.value = 0;
    startTime = Date.now();
    let kept: Recording | undefined;
    try {
      if (!(await mayRecord(texts.purposes)) || !isWanted.value) return;
      startTime = Date.now();
      kept = judge(await mediaFactory.startRecord());
    } catch (error) {
      if (!isDiscarded.value) showTip((error as Error).message);
    } finally {
      isActive.value = isWanted.value = false;
    }
    done(kept);
  }

  /** Stops the recording, but no sooner than `earliest` ms after its start, because a phone's recorder can't be stopped right away. */
  function stop(earliest = 400) {
    if (!isActive.value) return;
    isWanted.value = false;
    setTimeout(mediaFactory.stopRecord, startTime + earliest - Date.now());
  }

  /** Ends the recording and throws it away, unless the user has already ended it. */
  function cancel() {
    if (!isWanted.value) return;
    isDiscarded.value = true;
    stop(200);
  }

  watch(() => useNavigation().current, cancel);
  onScopeDispose(cancel);

  return { rvText, isActive, isWanted, isDiscarded, start, stop, cancel };
}
