import { inPercent } from '../files';

export interface DataUpload {
  url: string;
  method: 'POST' | 'PUT';
  body: Blob | FormData;
  headers?: Record<string, string>;
  onProgress?: (percent: number) => void;
}

/** In milliseconds: long enough for a video on a slow line, and yet an end. */
const longestUpload = 900_000;

/** Sends data of the page; unlike `fetch`, it tells how far it is. */
export function sendData({ url, method, body, headers = {}, onProgress }: DataUpload) {
  return new Promise<void>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, url);
    request.timeout = longestUpload;
    Object.entries(headers).forEach(([name, value]) => request.setRequestHeader(name, value));
    request.upload.onprogress = inPercent(onProgress);
    request.onload = () => (request.status < 300 ? resolve() : reject(new Error(`HTTP ${request.status}`)));
    request.onerror = request.ontimeout = () => reject(new Error('The upload has failed'));
    request.send(body);
  });
}
