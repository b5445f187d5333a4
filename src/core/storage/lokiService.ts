import { reactive, watch } from 'vue';
import { appConf } from '../config/appConf';
import { localStorage } from './localStorage';

type Document = Record<string, any>;

/**
 * Two key-value documents kept on the device: one for everybody, one for the
 * signed-in parent. The parent's is saved by itself after every change.
 */
const own = reactive<{ uid: string; document: Document }>({ uid: '', document: {} });

const commonName = () => `${appConf.dataDBName}-appDB`;
const userName = (uid: string) => `${appConf.dataDBName}-userDB-${uid}`;

const commonDocument = (): Document => ({ login: {}, ...localStorage.getObject(commonName()) });

function saveOwn() {
  if (own.uid) localStorage.set(userName(own.uid), own.document);
}

watch(own, saveOwn, { deep: true });

export const lokiService = {
  getKey<T = any>(key: string, fallback?: T): T {
    return commonDocument()[key] || fallback;
  },

  setKey(key: string, value: unknown) {
    localStorage.set(commonName(), { ...commonDocument(), [key]: value });
  },

  /** Opens the parent's document; the one of an earlier parent is out of reach from here on. */
  loadUserDB(uid: string | number) {
    if (own.uid === String(uid)) return;
    saveOwn();
    const stored = localStorage.getObject(userName(String(uid)));
    Object.assign(own, { uid: String(uid), document: { firstIn: true, ...stored } });
  },

  closeUserDB() {
    saveOwn();
    Object.assign(own, { uid: '', document: {} });
  },

  getUserKey<T = any>(key: string, fallback?: T): T {
    return own.document[key] || fallback;
  },

  setUserKey(key: string, value: unknown) {
    own.document[key] = value;
  },
};
