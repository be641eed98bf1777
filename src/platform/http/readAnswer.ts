import { headOf } from '../tcp/bytes';
import { createInbox } from '../tcp/inbox';

export interface Answer {
  status: number;
  headers: ReadonlyMap<string, string>;
  body: Uint8Array;
}

const LONGEST_LINE = 100;

/** The length that stands in a line before a piece, and where that line ends. Nothing until it has come whole. */
const pieceAt = (bytes: Uint8Array, at: number) => {
  const line = String.fromCharCode(...bytes.subarray(at, at + LONGEST_LINE));
  const end = line.indexOf('\n');
  const [length] = /^[\da-f]{1,8}(?=\s*(?:;|$))/i.exec(line.slice(0, Math.max(end, 0))) ?? [];
  if (end < 0 && line.length < LONGEST_LINE) {
    return undefined;
  }
  if (length === undefined) {
    throw new Error('A piece of the answer has no length');
  }
  return { start: at + end + 1, length: Number.parseInt(length, 16) };
};

/** Joins a body that comes in pieces. Gives nothing until the last one is there, which is empty. */
const createJoiner = () => {
  const body = createInbox();
  let at = 0;
  return (bytes: Uint8Array) => {
    for (let piece = pieceAt(bytes, at); piece; piece = pieceAt(bytes, at)) {
      const { start, length } = piece;
      if (bytes.length < start + length + 2) {
        return undefined;
      }
      if (length === 0) {
        return body.bytes();
      }
      body.add(bytes.subarray(start, start + length));
      at = start + length + 2;
    }
    return undefined;
  };
};

const lengthOf = (told: string) => {
  if (!/^\d+$/.test(told)) {
    throw new Error('The answer has no length');
  }
  return Number(told);
};

/** Reads an answer while it comes. Gives it once it is whole, and fails when it can't become one. */
export const createAnswerReader = (method: string) => {
  const received = createInbox();
  const join = createJoiner();
  let head: ReturnType<typeof headOf>;

  /** Some devices tell no length: their answer ends with the connection. */
  const bodyIn = (bytes: Uint8Array, isOver: boolean) => {
    if (method === 'HEAD' || head?.status === 204 || head?.status === 304) {
      return new Uint8Array();
    }
    if (head?.headers.get('transfer-encoding')?.toLowerCase() === 'chunked') {
      return join(bytes);
    }
    const told = head?.headers.get('content-length');
    const length = told === undefined ? bytes.length : lengthOf(told);
    const isWhole = told === undefined ? isOver : bytes.length >= length;
    return isWhole ? bytes.subarray(0, length) : undefined;
  };

  const read = (isOver: boolean): Answer | undefined => {
    if (!head) {
      head = headOf(received.bytes());
      received.drop(head?.length ?? 0);
    }
    if (head && !head.status) {
      throw new Error('The answer has no status');
    }
    const body = head && bodyIn(received.bytes(), isOver);
    return head && body && { status: head.status, headers: head.headers, body };
  };

  return {
    add(bytes: Uint8Array) {
      if (!received.add(bytes)) {
        throw new Error('The answer is too long');
      }
      return read(false);
    },
    /** Nothing more comes. */
    end() {
      const answer = read(true);
      if (!answer) {
        throw new Error('The answer broke off');
      }
      return answer;
    },
  };
};
