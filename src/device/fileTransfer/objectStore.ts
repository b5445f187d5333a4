import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { appConf } from '@/core/config/appConf';
import { callNative } from '@/core/native/channel';
import { deviceInfo } from '@/core/native/system';
import { createService, dataOf, maybeText, number, shape, text, type ID, type RequestOptions } from '@/core/requests';
import { sessions } from '@/core/session';
import { formatDate } from '@/core/text/time';
import { withTimeout } from '@/core/wait';
import { objectKey, objectName } from './names';
import { sendData } from './sendData';
import type { Put } from './types';

interface Credentials {
  /** The session for which these credentials were issued. They are not reused with another session. */
  ssk: string;
  usableUntil: number;
  /** Expiry time in ms, by the server's clock. `usableUntil` is by the device's clock. */
  expires: number;
  keyId: string;
  secret: string;
  token: string;
  bucket: string;
  publicUrl: string;
}

export const lentCredentials = shape({
  Expiration: number,
  AccessKeyId: text,
  AccessKeySecret: text,
  SecurityToken: text,
  bucket: maybeText,
  domain: maybeText,
});

/** Returns a function that requests temporary upload credentials from `address`, or from the academy platform if none is configured. */
function lender(address?: string) {
  const prefix = address || `${appConf.domain_sv}/index.php?r=selvo/system/getStsAuthorize`;
  const server = createService<'SV_HOST'>({ host: 'SV_HOST', prefixes: { SV_HOST: prefix } });
  return (params: { uid: ID }, options: RequestOptions) => server.jsonp('', params, options);
}

const margin = 180_000;

/** Longest time in ms for the native upload, which reports no progress. Without a limit, a lost answer would lock a form for ever. */
const longestUpload = 300_000;

let known: Credentials | undefined;

async function credentials(): Promise<Credentials> {
  const { ssk, account } = sessions;
  if (known?.ssk === ssk && Date.now() < known.usableUntil) return known;
  const { bucket, publicUrl, credentialsUrl } = appConf.objectStore;
  const { uuid } = await deviceInfo();
  const reply = await lender(credentialsUrl)({ uid: account?.uid ?? 0 }, { mac: uuid });
  const { systime = Date.now() } = reply;
  const data = dataOf(lentCredentials, reply);
  const expires = data.Expiration;
  known = {
    ssk,
    usableUntil: Date.now() + expires - systime - margin,
    expires,
    keyId: data.AccessKeyId,
    secret: data.AccessKeySecret,
    token: data.SecurityToken,
    bucket: data.bucket || bucket,
    publicUrl: data.domain || publicUrl,
  };
  return known;
}

/** Returns the bucket's URL. The bucket is a subdomain, or a path if the endpoint is an IP address. */
function bucketUrl(bucket: string) {
  const { protocol, host, hostname } = new URL(appConf.objectStore.endpoint);
  return /^[\d.]+$/.test(hostname) ? `${protocol}//${host}/${bucket}` : `${protocol}//${bucket}.${host}`;
}

const bytesOf = (text: string) => new TextEncoder().encode(text);
const base64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));

/** Returns the HMAC-SHA1 signature in Base64. Uses a library, because Web Crypto is unavailable on pages served over plain HTTP. */
const sign = (secret: string, text: string) => base64(hmac(sha1, bytesOf(secret), bytesOf(text)));

/** Builds the signed form data for uploading one file to the bucket. */
function signedForm({ expires, keyId, secret, token, bucket }: Credentials, key: string, data: Blob) {
  const policy = base64(
    bytesOf(
      JSON.stringify({
        expiration: new Date(expires).toISOString(),
        conditions: [{ bucket }, { key }],
      }),
    ),
  );
  const form = new FormData();
  const fields = {
    key,
    policy,
    OSSAccessKeyId: keyId,
    Signature: sign(secret, policy),
    'x-oss-security-token': token,
    success_action_status: '200',
  };
  Object.entries(fields).forEach(([name, value]) => form.append(name, value));
  form.append('file', data);
  return form;
}

/** Uploads to the cloud store, using temporary credentials from the platform. */
export const putObject: Put = async (file, options) => {
  const tag = file.data ? 'answerExercise' : 'answerexercise';
  const key = `content/resource/${formatDate(Date.now(), 'yyyyMMdd')}/${objectKey(options, tag, objectName(file))}`;
  const lent = await credentials();
  const address = `${lent.publicUrl}/${key}`;
  if (file.data) {
    await sendData({
      url: `${bucketUrl(lent.bucket)}/`,
      method: 'POST',
      body: signedForm(lent, key, file.data),
      onProgress: options.onProgress,
    });
    return address;
  }
  const upload = callNative<{ status: number }>('ObjectStorePlugin', 'upload', [
    {
      bucket: lent.bucket,
      endPoint: appConf.objectStore.endpoint,
      objectKey: key,
      filePath: file.path.replace(/^file:\/\//, ''),
      domain: lent.publicUrl,
      accessKeyId: lent.keyId,
      accessKeySecret: lent.secret,
      securityToken: lent.token,
    },
  ]);
  const answer = await withTimeout(longestUpload, upload);
  if (answer.status !== 0) throw answer;
  return address;
};
