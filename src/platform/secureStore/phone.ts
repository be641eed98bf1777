import * as Safe from 'expo-secure-store';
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

export const secureStore: SecureStore = {
  async read(service) {
    const head = await readHead(service);
    if (!head) {
      return null;
    }
    const pieces = await Promise.all(
      Array.from({ length: head.pieces }, (_, index) => Safe.getItemAsync(pieceKey(service, head, index))),
    );
    const credential: Credential = JSON.parse(pieces.join(''));
    return credential;
  },
  async write(service, credential) {
    const before = await readHead(service).catch(() => null);
    const text = JSON.stringify(credential);
    const head = { edition: (before?.edition ?? 0) + 1, pieces: Math.ceil(text.length / PIECE) };
    for (let index = 0; index < head.pieces; index += 1) {
      await Safe.setItemAsync(pieceKey(service, head, index), text.slice(index * PIECE, (index + 1) * PIECE));
    }
    await Safe.setItemAsync(keyOf(service), JSON.stringify(head));
    await removePieces(service, before);
  },
  async remove(service) {
    const head = await readHead(service).catch(() => null);
    await Safe.deleteItemAsync(keyOf(service));
    await removePieces(service, head);
  },
};
