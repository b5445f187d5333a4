import { inPercent } from '../files';

export interface DataUpload {
  url: string;
  method: 'POST' | 'PUT';
  body: Blob | FormData;
  headers?: Record<string, string>;
  timeout?: number;
  onProgress?: (percent: number) => void;
}

/** Sends data of the page; unlike `fetch`, it tells how far it is. */
export function sendData({ url, method, body, headers = {}, timeout = 0, onProgress }: DataUpload) {
  return new Promise<void>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open(method, url);
    request.timeout = timeout;
    Object.entries(headers).forEach(([name, value]) => request.setRequestHeader(name, value));
    request.upload.onprogress = inPercent(onProgress);
    request.onload = () => (request.status < 300 ? resolve() : reject(new Error(`HTTP ${request.status}`)));
    request.onerror = request.ontimeout = () => reject(new Error('The upload has failed'));
    request.send(body);
  });
}
