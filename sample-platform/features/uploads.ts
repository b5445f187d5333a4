import type { lentCredentials } from '@/device/fileTransfer/objectStore';
import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import express, { type Request, type Response as Answer } from 'express';
import type { School } from '../school/school';
import type { Reply, Routes } from '../types';

/** Returns the uploaded files, by their path below /uploads. */
const filesOf = (school: School) =>
  school.feature('uploads', () => ({ files: new Map<string, { type: string; data: Buffer }>() })).files;

const secret = randomBytes(20).toString('hex');
const lent = { AccessKeyId: 'STS.sample', AccessKeySecret: secret, SecurityToken: randomBytes(24).toString('hex') };
const lifetime = 3_600_000;

const signature = (text: string) => createHmac('sha1', secret).update(text).digest('base64');

function isSigned(text: string, given: unknown) {
  const expected = Buffer.from(signature(text));
  const actual = Buffer.from(String(given));
  return expected.length === actual.length && timingSafeEqual(expected, actual);
}

const signedUrl = (origin: string, store: string, key: string) => {
  const path = `${store}/${key}`;
  return `${origin}/uploads/${encodeURI(path)}?signature=${encodeURIComponent(signature(path))}`;
};

export const routes: Routes = {
  'selvo/system/getStsAuthorize': {
    for: 'account',
    answer: (): Reply<typeof lentCredentials> => ({
      systime: Date.now(),
      data: { ...lent, Expiration: Date.now() + lifetime },
    }),
  },
  'upload/getTyySignUrl': {
    for: 'nobody',
    answer: ({ origin, params }) => ({ signedUrl: signedUrl(origin, 'ctoss', params.fileName) }),
  },
  'upload/GetOssSignUrl': {
    for: 'anybody',
    answer: ({ origin, params }) => ({
      signedUrl: signedUrl(origin, 'txoss', params.fileName),
      info: { fileName: params.fileName },
    }),
  },
};

/** Parses a request's body as multipart form data. */
const formOf = ({ body, headers }: Request) =>
  new Response(body, { headers: { 'Content-Type': headers['content-type'] ?? '' } }).formData();

const contentOf = async (file: unknown) =>
  file instanceof File ? { type: file.type, data: Buffer.from(await file.arrayBuffer()) } : undefined;

interface Platform {
  school: () => School;
  origin: () => string;
  /** Applies the simulated failure or delay that a test has set for the route. Resolves with true if the caller must not send a reply. */
  misbehave: (route: string, answer: Answer) => Promise<boolean>;
}

/** Simulates the four upload services, and serves the uploaded files. */
export function fileStores({ school, origin, misbehave }: Platform) {
  const router = express.Router();
  const body = express.raw({ type: () => true, limit: '100mb' });

  const keep = (path: string, file: { type: string; data: Buffer }) => {
    filesOf(school()).set(path, file);
    return `${origin()}/uploads/${path}`;
  };

  // The `alioss` cloud store accepts a form that is signed with the temporary credentials.
  router.post('/qelv/', body, async (request, answer) => {
    if (await misbehave('alioss', answer)) return;
    const form = await formOf(request);
    const policy = String(form.get('policy'));
    const { expiration, conditions } = JSON.parse(Buffer.from(policy, 'base64').toString());
    const key = String(form.get('key'));
    const isAllowed =
      isSigned(policy, form.get('Signature')) &&
      form.get('OSSAccessKeyId') === lent.AccessKeyId &&
      form.get('x-oss-security-token') === lent.SecurityToken &&
      Date.parse(expiration) > Date.now() &&
      conditions.some((condition: { key?: string }) => condition.key === key);
    const file = await contentOf(form.get('file'));
    if (!isAllowed || !file) return void answer.sendStatus(403);
    keep(`alioss/${key}`, file);
    answer.sendStatus(200);
  });

  // The `ctoss` and `txoss` stores accept a PUT to a signed URL.
  router.put('/uploads/*path', body, ({ params, query, headers, body: data }, answer) => {
    const path = (params.path as unknown as string[]).join('/');
    const type = headers['content-type'] ?? '';
    const isComplete = !path.startsWith('ctoss/') || (headers['x-amz-acl'] === 'public-read' && !type);
    if (!isSigned(path, query.signature) || !isComplete) return void answer.sendStatus(403);
    keep(path, { type, data });
    answer.sendStatus(200);
  });

  // The upload server and the schools' classroom servers take a plain form. The sub-apps' servers have no such route.
  router.post(
    '/:server/index.php',
    ({ query, params }, _answer, next) =>
      next(query.r === 'file/upload' && /^(upload$|classroom-)/.test(String(params.server)) ? undefined : 'route'),
    body,
    async (request, answer) => {
      if (await misbehave('file/upload', answer)) return;
      const file = await contentOf((await formOf(request)).get('uploadedfile'));
      if (!file) return void answer.json({ status: 'error', msg: '没有收到文件' });
      answer.json({ status: 'ok', msg: keep(`server/${randomBytes(8).toString('hex')}`, file) });
    },
  );

  router.get('/uploads/*path', ({ params }, answer) => {
    const file = filesOf(school()).get((params.path as unknown as string[]).join('/'));
    if (file) answer.type(file.type || 'application/octet-stream').send(file.data);
    else answer.sendStatus(404);
  });

  return router;
}
