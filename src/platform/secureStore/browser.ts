import { browserTable } from '../browserDatabase/browserDatabase';
import type { Credential, SecureStore } from './secureStore';

/** A browser has no safe. What comes nearest: a key that no script can read out, kept by the browser. */
interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}
const keys = browserTable<CryptoKey>('secrets');
const sealed = browserTable<Sealed>('secrets');

const readOrMakeKey = async () => {
  const known = await keys.get('#key');
  if (known) {
    return known;
  }
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  await keys.put('#key', fresh);
  return fresh;
};

let key: Promise<CryptoKey> | undefined;
/** Whoever tries again after a failure has it read again. */
const ownKey = () => {
  key ??= readOrMakeKey().catch((error) => {
    key = undefined;
    throw error;
  });
  return key;
};

export const secureStore: SecureStore = {
  async read(service) {
    const entry = await sealed.get(service);
    if (!entry) {
      return null;
    }
    const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: entry.iv }, await ownKey(), entry.data);
    const credential: Credential = JSON.parse(new TextDecoder().decode(text));
    return credential;
  },
  async write(service, credential) {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const text = new TextEncoder().encode(JSON.stringify(credential));
    await sealed.put(service, {
      iv,
      data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await ownKey(), text),
    });
  },
  remove: (service) => sealed.remove(service),
};
