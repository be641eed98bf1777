import * as Safe from 'expo-secure-store';
import { createTurns } from '../inTurn';
import type { Credential, SecureStore } from './secureStore';

/** Some phones refuse longer values. Counted in characters of at most three bytes. */
const PIECE = 600;
const keyOf = (service: string) => service.replace(/[^\w.-]/g, (sign) => `_${sign.charCodeAt(0)}_`);

interface Head {
  /** Names the pieces, so that a write cut short leaves the earlier ones whole. */
  edition: number;
  pieces: number;
}
const pieceKey = (service: string, { edition }: Head, index: number) =>
  `${keyOf(service)}.${edition}.${index}`;

const readHead = async (service: string): Promise<Head | null> => {
  const text = await Safe.getItemAsync(keyOf(service));
  return text === null ? null : JSON.parse(text);
};

const removePieces = async (service: string, head: Head | null) => {
  for (let index = 0; head && index < head.pieces; index += 1) {
    await Safe.deleteItemAsync(pieceKey(service, head, index));
  }
};

const read = async (service: string): Promise<Credential | null> => {
  const head = await readHead(service);
  if (!head) {
    return null;
  }
  const pieces = await Promise.all(
    Array.from({ length: head.pieces }, (_, index) => Safe.getItemAsync(pieceKey(service, head, index))),
  );
  return JSON.parse(pieces.join(''));
};

const write = async (service: string, credential: Credential) => {
  const before = await readHead(service).catch(() => null);
  const text = JSON.stringify(credential);
  const head = { edition: (before?.edition ?? 0) + 1, pieces: Math.ceil(text.length / PIECE) };
  for (let index = 0; index < head.pieces; index += 1) {
    await Safe.setItemAsync(pieceKey(service, head, index), text.slice(index * PIECE, (index + 1) * PIECE));
  }
  await Safe.setItemAsync(keyOf(service), JSON.stringify(head));
  await removePieces(service, before);
};

const remove = async (service: string) => {
  const head = await readHead(service).catch(() => null);
  await Safe.deleteItemAsync(keyOf(service));
  await removePieces(service, head);
};

/** Two writes at once would take the same edition, and mix their pieces. */
const inTurn = createTurns();

export const secureStore: SecureStore = {
  read: (service) => inTurn(() => read(service)),
  write: (service, credential) => inTurn(() => write(service, credential)),
  remove: (service) => inTurn(() => remove(service)),
};
