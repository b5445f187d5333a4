import { inPercent } from '../files';

export interface DataUpload {
  url: string;
  method: 'POST' | 'PUT';
  body: Blob | FormData;
  headers?: Record<string, string>;
  onProgress?: (percent: number) => void;
}

/** In milliseconds. However long an upload takes, it moves; one that has stopped ends here. */
const longestStall = 30_000;

/** Sends data of the page; unlike `fetch`, it tells how far it is. */
export function sendData({ url, method, body, headers = {}, onProgress }: DataUpload) {
  return new Promise<void>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, url);
    const giveUp = () => request.abort();
    let timer = setTimeout(giveUp, longestStall);
    const tell = inPercent(onProgress);
    Object.entries(headers).forEach(([name, value]) => request.setRequestHeader(name, value));
    request.upload.onprogress = (event) => {
      clearTimeout(timer);
      timer = setTimeout(giveUp, longestStall);
      tell(event);
    };
    request.onload = () => (request.status < 300 ? resolve() : reject(new Error(`HTTP ${request.status}`)));
    request.onerror = request.onabort = () => reject(new Error('The upload has failed'));
    request.onloadend = () => clearTimeout(timer);
    request.send(body);
  });
}
