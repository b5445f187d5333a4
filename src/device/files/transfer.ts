import { appConf } from '@/core/config/appConf';
import { callNativeWithProgress, sendToNative, type Progress } from '@/core/native/channel';
import { createDir, deleteFile, joinPath, getFile, hasFileSystem, moveFile, type FileEntry } from './files';
import { uniqueTime } from '../uniqueTime';
import { stallTimer } from './stallTimer';

const service = 'FileTransferPlugin';

export interface TransferOptions {
  onProgress?: (progress: Progress) => void;
  /** Aborting this signal stops the transfer and rejects its promise. */
  signal?: AbortSignal;
}

/** Returns a progress event handler that calls `onProgress` with a percentage. Events whose total length is unknown are skipped. */
export const inPercent =
  (onProgress?: (percent: number) => void) =>
  ({ lengthComputable, loaded, total }: Progress) => {
    if (lengthComputable) onProgress?.((loaded / total) * 100);
  };

const cancelled = () => new DOMException('The transfer was cancelled', 'AbortError');

let lastId = 0;

async function transfer<T>(action: string, request: object, { onProgress, signal }: TransferOptions) {
  if (signal?.aborted) throw cancelled();
  const id = ++lastId;
  const abort = () => sendToNative(service, 'abort', [id]);
  signal?.addEventListener('abort', abort, { once: true });
  return callNativeWithProgress<T>(service, action, [{ id, ...request }], onProgress).finally(() =>
    signal?.removeEventListener('abort', abort),
  );
}

/** Percent-encodes a whole URL without encoding existing escapes again. */
export const encodeAddress = (url: string) => encodeURI(url).replace(/%25([\da-f]{2})/gi, '%$1');

interface SharedDownload {
  file: Promise<FileEntry>;
  callers: Set<TransferOptions>;
  stop: AbortController;
}

const running = new Map<string, SharedDownload>();

async function download(url: string, target: string, options: TransferOptions) {
  const unfinished = `${target}.part`;
  try {
    await transfer(
      'download',
      {
        url: encodeAddress(url),
        target: unfinished,
        headers: { Referer: appConf.mediaReferer },
      },
      options,
    );
    return await moveFile(unfinished, target);
  } catch (error) {
    await deleteFile(unfinished).catch(() => {});
    throw error;
  }
}

function startDownload(url: string, target: string): SharedDownload {
  const callers = new Set<TransferOptions>();
  const stop = new AbortController();
  const file = download(url, target, {
    signal: stop.signal,
    onProgress: (progress) => callers.forEach(({ onProgress }) => onProgress?.(progress)),
  }).finally(() => running.delete(target));
  const started = { file, callers, stop };
  running.set(target, started);
  return started;
}

/**
 * Downloads to a path on the phone. The file gets its final name only once it is complete.
 * Concurrent calls for the same path share one transfer, which stops when all of them are cancelled.
 */
function downloadFile(url: string, target: string, options: TransferOptions = {}) {
  const { signal } = options;
  if (signal?.aborted) throw cancelled();
  const { file, callers, stop } = running.get(target) ?? startDownload(url, target);
  callers.add(options);
  return new Promise<FileEntry>((resolve, reject) => {
    file.then(resolve, reject);
    signal?.addEventListener('abort', () => {
      callers.delete(options);
      if (callers.size) reject(cancelled());
      else stop.abort();
    });
  });
}

/** Returns a URL's file extension, such as ".jpg", or '' if it has none. */
function extensionOf(url: string) {
  const end = url.slice(url.lastIndexOf('.'));
  if (/^\.\w{1,4}$/.test(end)) return end;
  return url.includes('.png') ? '.png' : '';
}

export interface DownloadRequest {
  url: string;
  /** Directory, relative to the app's own folder. */
  dir?: string;
  name?: string;
  /** Replaces an existing file of this name; otherwise that file is returned and nothing is downloaded. */
  overwrite?: boolean;
}

/** Downloads a file into the app's own folder. */
export async function fileDownload({ url, dir = '/', name, overwrite }: DownloadRequest, options?: TransferOptions) {
  if (!hasFileSystem()) throw new Error('file plugin not found');
  const { nativeURL } = await createDir(dir);
  const target = joinPath(nativeURL, name || uniqueTime() + extensionOf(url));
  const present = overwrite ? undefined : await getFile(target).catch(() => undefined);
  return present ?? downloadFile(url, target, options);
}

export interface FileUpload {
  path: string;
  url: string;
  fileName: string;
  /** POST sends the file in a multipart form. PUT sends only the file's bytes. */
  method: 'POST' | 'PUT';
  headers?: Record<string, string>;
  /** Uses chunked transfer encoding. */
  chunked?: boolean;
  /** Name of the form field that holds the file. */
  fileKey?: string;
  mimeType?: string;
  params?: Record<string, unknown>;
}

/** Uploads a file from the phone; resolves with the body of the server's reply. Fails if the native side stops answering. */
export function sendFile(upload: FileUpload, { onProgress }: Pick<TransferOptions, 'onProgress'> = {}) {
  const abort = new AbortController();
  return new Promise<string>((resolve, reject) => {
    const stall = stallTimer(() => {
      abort.abort();
      reject(new Error('The upload has stalled'));
    });
    transfer<{ response: string }>(
      'upload',
      { ...upload, url: encodeAddress(upload.url) },
      {
        signal: abort.signal,
        onProgress(progress) {
          stall.restart();
          onProgress?.(progress);
        },
      },
    )
      .finally(stall.stop)
      .then(({ response }) => resolve(response), reject);
  });
}

/** Uploads a file as a form, in the format that the platforms' upload routes expect. */
export const uploadFile = async (
  path: string,
  server: string,
  params: Record<string, unknown> = {},
  options?: Pick<TransferOptions, 'onProgress'>,
) => {
  const { name, nativeURL } = await getFile(path);
  return sendFile(
    {
      path: nativeURL,
      url: server,
      fileName: name,
      method: 'POST',
      fileKey: 'uploadedfile',
      mimeType: 'image/jpeg',
      params,
    },
    options,
  );
};
