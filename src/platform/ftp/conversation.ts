import { inTime } from '../http/impatient';
import { bytesOf, textOf } from '../tcp/bytes';
import type { ConnectTcp, TcpConnection } from '../tcp/tcp';
import { type FtpServer, TRANSFER_CANCELLED } from './ftp';

/** Milliseconds without a word from the other side, or in which it takes nothing. */
const LONGEST_SILENCE = 30_000;
const SILENT = 'The server is silent';
/** Characters. */
const LONGEST_ANSWER = 100_000;

/** The last line of an answer. Those before it have a dash behind the number, or none. */
const ANSWER = /^(\d{3}) ([^\r\n]*)\r?\n/m;

export interface Conversation {
  /** Sends a command. Fails when its answer isn't of one of these kinds: 1 begun, 2 done, 3 go on. */
  ask(command: string, ...kinds: number[]): Promise<string>;
  /** The next answer to what was asked last: a transfer is answered when it begins, and when it has ended. */
  next(...kinds: number[]): Promise<string>;
  /** A connection for the content of the next command. */
  openData(onBytes: (bytes: Uint8Array) => void): Promise<DataConnection>;
  close(): void;
}

interface DataConnection extends TcpConnection {
  /** The other side has sent all. Fails when it falls silent before that. */
  ended: Promise<void>;
}

/** The talk with a server, after the sign-in. */
export const converse = async (
  connectTcp: ConnectTcp,
  { address, port = 21, user, password }: FtpServer,
  signal?: AbortSignal,
): Promise<Conversation> => {
  let received = '';
  let failure: Error | undefined;
  let wake = () => {};
  /** Of the last command that has any. */
  let content: TcpConnection | undefined;

  const control = connectTcp(
    { address, port },
    {
      onOpen: () => {},
      onBytes(bytes) {
        received += textOf(bytes);
        if (received.length > LONGEST_ANSWER) {
          failure = new Error('The server never ends its answer');
          control.close();
          received = '';
        }
        wake();
      },
      onEnd(error) {
        failure = error ?? new Error('The server has ended the connection');
        wake();
      },
    },
  );

  signal?.addEventListener('abort', () => {
    failure = new Error(TRANSFER_CANCELLED);
    control.close();
    wake();
  });

  const next = async (...kinds: number[]) => {
    for (;;) {
      const answer = ANSWER.exec(received);
      if (answer) {
        const [line, code = '', text = ''] = answer;
        received = received.slice(answer.index + line.length);
        if (!kinds.includes(Number(code[0]))) {
          throw new Error(`${code} ${text}`);
        }
        return text;
      }
      if (failure) {
        throw failure;
      }
      await new Promise<void>((resolve, reject) => {
        const timer = setTimeout(() => reject(new Error(SILENT)), LONGEST_SILENCE);
        wake = () => {
          clearTimeout(timer);
          resolve();
        };
      });
    }
  };

  const ask = async (command: string, ...kinds: number[]) => {
    // What follows a line break would be a command of its own.
    if (/[\r\n]/.test(command)) {
      throw new TypeError('A path holds a line break');
    }
    await control.send(bytesOf(`${command}\r\n`));
    return next(...kinds);
  };

  const openData = async (onBytes: (bytes: Uint8Array) => void) => {
    const told = await ask('PASV', 2);
    const [, high = 0, low = 0] = /\d+,\d+,\d+,\d+,(\d+),(\d+)/.exec(told)?.map(Number) ?? [];
    return new Promise<DataConnection>((resolve, reject) => {
      const ended = new Promise<void>((end, fail) => {
        // One that was switched off ends no connection.
        const send = (bytes: Uint8Array) => inTime(data.send(bytes), LONGEST_SILENCE, SILENT);
        const awaitWord = () => setTimeout(() => fail(new Error(SILENT)), LONGEST_SILENCE);
        let silence = awaitWord();
        const data = connectTcp(
          // The address that it tells may be one of another network of its own.
          { address, port: 256 * high + low },
          {
            onOpen: () => resolve({ ...data, send, ended }),
            onBytes(bytes) {
              clearTimeout(silence);
              silence = awaitWord();
              onBytes(bytes);
            },
            onEnd(error) {
              clearTimeout(silence);
              if (error) fail(error);
              else end();
            },
          },
        );
        content = data;
      });
      ended.catch(reject);
    });
  };

  try {
    await next(2);
    await ask(`USER ${user}`, 2, 3);
    await ask(`PASS ${password}`, 2);
    await ask('TYPE I', 2);
  } catch (error) {
    control.close();
    throw error;
  }
  return {
    ask,
    next,
    openData,
    close() {
      control.close();
      content?.close();
    },
  };
};
