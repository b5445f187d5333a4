import type { App } from 'vue';
import { appConf } from '../config/appConf';
import { withoutSecrets } from '../requests/slowRequests';
import { RequestFailure } from '../requests/types';

const { endpoint = '', apiKey = '', ignoredSite = '' } = appConf.errorMonitor ?? {};

/** Returns the version by which the error monitor groups reports; test builds omit the last segment. */
const reportedVersion = (version: string, isTest: boolean) =>
  isTest ? version.split('.').slice(0, -1).join('.') : version;

const isNoise = (message: string) =>
  /deviceBridge/.test(message) || (ignoredSite !== '' && message.includes(ignoredSite));

/** Sends an exception to the error-monitoring service, where one is configured. */
function reportError(error: unknown) {
  // A silent failure is no error: the user has pressed back, or has already been informed.
  if (error instanceof RequestFailure && error.kind === 'silent') return;
  const { message, stack = '' } = error instanceof Error ? error : new Error(String(error));
  if (!endpoint || isNoise(message)) return;
  const { appVersion, isTest } = appConf;
  void fetch(endpoint, {
    method: 'POST',
    keepalive: true,
    headers: { 'Content-Type': 'application/json', 'Api-Key': apiKey },
    body: withoutSecrets(
      JSON.stringify({
        message,
        stack,
        appVersion: reportedVersion(appVersion.version, Boolean(isTest)),
        releaseStage: isTest ? 'development' : 'production',
        screen: location.hash.split('?')[0],
      }),
    ),
  }).catch(() => {});
}

export function watchErrors(app: App) {
  app.config.errorHandler = (error) => {
    console.error(error);
    reportError(error);
  };
  window.addEventListener('error', ({ error, message }) => reportError(error ?? message));
  window.addEventListener('unhandledrejection', ({ reason }) => reportError(reason));
}
