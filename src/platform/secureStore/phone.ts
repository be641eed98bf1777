import * as Safe from 'expo-secure-store';
import { appState } from '../appState/toolkit';
import { createTurns } from '../inTurn';
import type { Credential, SecureStore } from './secureStore';

/** Some phones refuse longer values. Counted in characters of at most three bytes. */
const PIECE = 600;
/**
 * An iPhone that lies locked in a pocket renews tokens too, and is started to record. An entry stays as open as it was
 * made, whatever is written into it later.
 */
const OPEN = { keychainAccessible: Safe.AFTER_FIRST_UNLOCK };
const earlierKeyOf = (service: string) => service.replace(/[^\w.-]/g, (sign) => `_${sign.charCodeAt(0)}_`);
const keyOf = (service: string) => `open.${earlierKeyOf(service)}`;

interface Head {
  /** Names the pieces, so that a write cut short leaves the earlier ones whole. */
  edition: number;
  pieces: number;
}
const pieceKey = (key: string, { edition }: Head, index: number) => `${key}.${edition}.${index}`;

const readHead = async (key: string): Promise<Head | null> => {
  const text = await Safe.getItemAsync(key);
  return text === null ? null : JSON.parse(text);
};

const removePieces = async (key: string, head: Head | null) => {
  for (let index = 0; head && index < head.pieces; index += 1) {
    await Safe.deleteItemAsync(pieceKey(key, head, index));
  }
};

const readEntry = async (key: string): Promise<Credential | null> => {
  const head = await readHead(key);
  if (!head) {
    return null;
  }
  const pieces = await Promise.all(
    Array.from({ length: head.pieces }, (_, index) => Safe.getItemAsync(pieceKey(key, head, index))),
  );
  return JSON.parse(pieces.join(''));
};

const writeEntry = async (key: string, credential: Credential) => {
  const before = await readHead(key).catch(() => null);
  const text = JSON.stringify(credential);
  const head = { edition: (before?.edition ?? 0) + 1, pieces: Math.ceil(text.length / PIECE) };
  for (let index = 0; index < head.pieces; index += 1) {
    const piece = text.slice(index * PIECE, (index + 1) * PIECE);
    await Safe.setItemAsync(pieceKey(key, head, index), piece, OPEN);
  }
  await Safe.setItemAsync(key, JSON.stringify(head), OPEN);
  await removePieces(key, before);
};

const removeEntry = async (key: string) => {
  const head = await readHead(key).catch(() => null);
  await Safe.deleteItemAsync(key);
  await removePieces(key, head);
};

const write = async (service: string, credential: Credential) => {
  await writeEntry(keyOf(service), credential);
  // A locked phone keeps it from us. Nobody reads it any more.
  if (await readHead(earlierKeyOf(service)).catch(() => null)) {
    await removeEntry(earlierKeyOf(service));
  }
};

const read = async (service: string) => {
  const credential = await readEntry(keyOf(service));
  if (credential) {
    return credential;
  }
  const earlier = await readEntry(earlierKeyOf(service));
  if (earlier) {
    await write(service, earlier).catch(() => {});
  }
  return earlier;
};

/** Two writes at once would take the same edition, and mix their pieces. */
const inTurn = createTurns();

/** What the safe has refused: a phone that was just turned on keeps it closed until somebody unlocks it. */
const refused = new Map<string, Credential>();

export const secureStore: SecureStore = {
  read: (service) => inTurn(() => read(service)),
  write: (service, credential) =>
    inTurn(async () => {
      refused.set(service, credential);
      await write(service, credential);
      refused.delete(service);
    }),
  remove: (service) =>
    inTurn(async () => {
      refused.delete(service);
      await removeEntry(keyOf(service));
      await removeEntry(earlierKeyOf(service));
    }),
};

appState.subscribe((isActive) => {
  for (const [service, credential] of isActive ? refused : []) {
    secureStore.write(service, credential).catch(() => {});
  }
});
