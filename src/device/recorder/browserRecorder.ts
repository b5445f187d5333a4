import type { Recorder } from './types';

const sampleRate = 16_000;
const bitrate = 16_000;

/** The MP3 encoder needs WebAssembly SIMD (Chromium 91, iOS 16.4). These bytes are a module that only declares a SIMD type. */
const canEncode = () =>
  window.WebAssembly?.validate(Uint8Array.of(0, 97, 115, 109, 1, 0, 0, 0, 1, 5, 1, 96, 0, 1, 123));

export async function prepareRecorder() {
  const [library, { registerMp3Encoder }] = await Promise.all([
    import('mediabunny'),
    import('@mediabunny/mp3-encoder'),
  ]);
  registerMp3Encoder();
  return library;
}

const refusals: Record<string, string> = {
  NotAllowedError: '用户未同意，无法录音:没有使用麦克风的权限',
  NotFoundError: '无法录音:没有找到麦克风',
  NotReadableError: '无法录音:麦克风正被其他应用使用',
};

const askForMicrophone = () =>
  navigator.mediaDevices.getUserMedia({ audio: { echoCancellation: true, noiseSuppression: true } }).catch((error) => {
    throw new Error(refusals[error.name] ?? `无法录音:${error.message}`);
  });

/** Starts recording from the microphone in a browser. Encodes to MP3 at a low bitrate, so that uploads are fast on mobile networks. */
export async function startInBrowser(): Promise<Recorder> {
  if (!navigator.mediaDevices || !canEncode()) throw new Error('无法录音:浏览器不支持录音');
  const { BufferTarget, MediaStreamAudioTrackSource, Mp3OutputFormat, Output, Quality } = await prepareRecorder().catch(
    () => {
      throw new Error('无法录音:网络连接失败');
    },
  );
  const stream = await askForMicrophone();
  const target = new BufferTarget();
  const output = new Output({ format: new Mp3OutputFormat(), target });
  let duration = 0;
  const source = new MediaStreamAudioTrackSource(stream.getAudioTracks()[0] as MediaStreamAudioTrack, {
    codec: 'mp3',
    quality: new Quality({ bitrate }),
    transform: { numberOfChannels: 1, sampleRate },
    onEncodedPacket: (packet) => {
      duration += packet.duration * 1000;
    },
  });
  output.addAudioTrack(source);
  const broken = source.errorPromise;

  let stop = () => {};
  const stopped = new Promise<void>((resolve) => {
    stop = resolve;
  });

  async function record() {
    try {
      await Promise.race([stopped, broken]);
      await output.finalize();
    } finally {
      stream.getTracks().forEach((track) => track.stop());
    }
    return { duration, blob: new Blob([target.buffer!], { type: 'audio/mp3' }) };
  }

  await output.start();
  return { stop, pause: () => source.pause(), resume: () => source.resume(), result: record() };
}
