/*
 * Builds a `conf.js` text for the sample platform: the shipped script, followed by an
 * `Object.assign` that runs after it, so the values here win. The assignment is shallow:
 * `objectStore` and `subAppHosts` are replaced whole, while top-level keys not listed keep their
 * shipped values. The key pair is created when the module loads, so the public key in the script
 * matches `keys.privateKey` only within the same process.
 */
import { generateKeyPairSync } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Read once at load, so a change to the shipped file shows only after a restart. The path starts
 * from this module's folder, so the working directory doesn't matter.
 */
const shipped = readFileSync(join(import.meta.dirname, '../www/js/conf.js'), 'utf8');

/** The RSA key pair with which the app encrypts phone numbers, codes and new passwords. */
export const keys = generateKeyPairSync('rsa', {
  modulusLength: 1024,
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

/** Returns the shipped `conf.js`, with its URLs overridden to point at this server. */
export const confScript = (origin: string) => `${shipped}
Object.assign(window.appConf, ${JSON.stringify(
  {
    domain: `${origin}/classroom-east`,
    domain_sv: `${origin}/academy`,
    UPLOAD_HOST: `${origin}/upload/index.php?r=file/upload`,
    objectStore: { endpoint: origin, bucket: 'qelv', publicUrl: `${origin}/uploads/alioss`, credentialsUrl: '' },
    signingHost: `${origin}/signing`,
    storeHost: `${origin}/store`,
    // `localhost` is a different origin from 127.0.0.1, so these pages are cross-origin, as in production.
    pptViewHost: origin.replace('127.0.0.1', 'localhost'),
    lessonHosts: [origin.replace('127.0.0.1', 'localhost')],
    printHosts: Array(2).fill(origin.replace('127.0.0.1', 'localhost')),
    SD_HOST: `${origin.replace('127.0.0.1', 'localhost')}/homecloud/`,
    courseVideo: `${origin}/files/lesson.mp4`,
    agreementHost: `${origin}/academy/index.php`,
    socket: origin,
    // The sub-apps get servers of their own, so that a request sent to the main app's academy server by mistake fails.
    subAppHosts: {
      course: Array(2).fill(`${origin}/course`),
      academy: Array(2).fill(`${origin}/study`),
      teaching: Array(2).fill(`${origin}/teaching`),
    },
    subAppSocket: [origin, origin],
    terminalType: 1,
    rsa_publicKey: keys.publicKey.replace(/\n/g, ''),
  },
  undefined,
  2,
)});
`;
