import { joined } from '../tcp/bytes';

/** What a frame of a websocket is. */
export const FRAME = { MORE: 0, TEXT: 1, CLOSE: 8, PING: 9, PONG: 10 } as const;

export interface Frame {
  kind: number;
  /** More of the same message follows. */
  isLast: boolean;
  content: Uint8Array;
}

const lengthBytes = (length: number) => {
  if (length < 126) {
    return new Uint8Array([length]);
  }
  const isShort = length < 65_536;
  const bytes = new Uint8Array(isShort ? 3 : 9);
  const view = new DataView(bytes.buffer);
  bytes[0] = isShort ? 126 : 127;
  if (isShort) view.setUint16(1, length);
  else view.setBigUint64(1, BigInt(length));
  return bytes;
};

/** As a client writes it: masked, which servers insist on. */
export const frameOf = (kind: number, content: Uint8Array) => {
  const length = lengthBytes(content.length);
  length[0] = 0x80 | (length[0] ?? 0);
  const mask = Uint8Array.from({ length: 4 }, () => Math.floor(Math.random() * 256));
  const masked = content.map((byte, index) => byte ^ (mask[index % 4] ?? 0));
  return joined(new Uint8Array([0x80 | kind]), length, mask, masked);
};

/** The first frame in what a server has sent, and how long it is. Nothing until it has come whole. */
export const firstFrame = (bytes: Uint8Array): { frame: Frame; length: number } | undefined => {
  const [first = 0, second = 0] = bytes;
  const extra = second < 126 ? 0 : second === 126 ? 2 : 8;
  const start = 2 + extra;
  if (bytes.length < start) {
    return undefined;
  }
  const view = new DataView(bytes.buffer, bytes.byteOffset);
  const size = extra === 0 ? second : extra === 2 ? view.getUint16(2) : Number(view.getBigUint64(2));
  const length = start + size;
  return bytes.length < length
    ? undefined
    : {
        frame: { kind: first & 0x0f, isLast: first >= 0x80, content: bytes.slice(start, length) },
        length,
      };
};
