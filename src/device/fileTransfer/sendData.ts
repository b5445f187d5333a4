import { inPercent, stallTimer } from '../files';

export interface DataUpload {
  url: string;
  method: 'POST' | 'PUT';
  body: Blob | FormData;
  headers?: Record<string, string>;
  onProgress?: (percent: number) => void;
}

/** Uploads a Blob or a form. Uses `XMLHttpRequest`, because `fetch` doesn't report upload progress. */
export function sendData({ url, method, body, headers = {}, onProgress }: DataUpload) {
  return new Promise<void>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, url);
    const stall = stallTimer(() => request.abort());
    const tell = inPercent(onProgress);
    Object.entries(headers).forEach(([name, value]) => request.setRequestHeader(name, value));
    request.upload.onprogress = (event) => {
      stall.restart();
      tell(event);
    };
    request.onload = () => (request.status < 300 ? resolve() : reject(new Error(`HTTP ${request.status}`)));
    request.onerror = request.onabort = () => reject(new Error('The upload has failed'));
    request.onloadend = stall.stop;
    request.send(body);
  });
}
