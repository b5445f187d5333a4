import { md5 as digest } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { appConf } from '../config/appConf';
import { ChunkGone } from '../chunks/loadChunk';
import { appTips } from '../profile';
import { RequestFailure } from '../requests/types';

/** Returns a password's MD5 in lower-case hex; an empty string stays empty. */
export const md5 = (text: string) => (text ? bytesToHex(digest(utf8ToBytes(text))) : '');

/** Encrypts an identifier, code or password under the configured public key (PKCS#1 v1.5, Base64). */
export async function returnRsa(text: string | number): Promise<string> {
  const { JSEncrypt } = await import('jsencrypt').catch((error) => {
    if (error instanceof ChunkGone) throw new RequestFailure('silent');
    throw new RequestFailure('transport', { msg: appTips().noNetwork });
  });
  const rsa = new JSEncrypt();
  rsa.setPublicKey(appConf.rsa_publicKey);
  const encrypted = rsa.encrypt(String(text));
  if (!encrypted) throw new Error('The public key is missing or the text is too long for it');
  return encrypted;
}
