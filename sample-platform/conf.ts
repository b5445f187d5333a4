import { generateKeyPairSync } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const shipped = readFileSync(join(import.meta.dirname, '../www/js/conf.js'), 'utf8');

/** The key pair under which the app sends phone numbers, codes and new passwords. */
export const keys = generateKeyPairSync('rsa', {
  modulusLength: 1024,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

/** The shipped settings, pointed at this process. */
export const confScript = (origin: string) => `${shipped}
Object.assign(window.appConf, ${JSON.stringify({
  domain: `${origin}/classroom-east`,
  domain_sv: `${origin}/academy`,
  UPLOAD_HOST: `${origin}/upload/index.php?r=file/upload`,
  objectStore: { endpoint: origin, bucket: 'qelv', publicUrl: `${origin}/uploads/alioss`, credentialsUrl: '' },
  signingHost: `${origin}/signing`,
  storeHost: `${origin}/store`,
  // Another name of this machine, and so another origin, as the real pages from outside have.
  pptViewHost: origin.replace('127.0.0.1', 'localhost'),
  lessonHosts: [origin.replace('127.0.0.1', 'localhost')],
  printHosts: Array(2).fill(origin.replace('127.0.0.1', 'localhost')),
  SD_HOST: `${origin.replace('127.0.0.1', 'localhost')}/homecloud/`,
  courseVideo: `${origin}/files/lesson.mp4`,
  agreementHost: `${origin}/academy/index.php`,
  socket: origin,
  // Not the main app's academy, which knows nothing of classrooms: an app that asks at the wrong place notices.
  subAppHosts: {
    course: Array(2).fill(`${origin}/course`), academy: Array(2).fill(`${origin}/study`), teaching: Array(2).fill(`${origin}/teaching`),
  },
  subAppSocket: [origin, origin],
  terminalType: 1,
  rsa_publicKey: keys.publicKey.replace(/\n/g, ''),
}, undefined, 2)});
`;
