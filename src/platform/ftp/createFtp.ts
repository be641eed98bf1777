import type { Files } from '../files/files';
import { inTime } from '../http/impatient';
import { textOf } from '../tcp/bytes';
import type { ConnectTcp } from '../tcp/tcp';
import { type Conversation, converse } from './conversation';
import { type Ftp, type FtpServer, type RemoteEntry, TRANSFER_CANCELLED, type TransferWish } from './ftp';

/** Bytes that are read and sent at a time. */
const PIECE = 256 * 1024;
/** Milliseconds for the other side to be done with a file that it won't get whole. */
const TIME_TO_END = 10_000;
const LATE = 'The server came to no end';

const KINDS: Record<string, RemoteEntry['kind']> = { d: 'folder', l: 'link' };

/** As `ls -l` writes it: rights, links, owner, group, size, three words for the time, name. */
const ENTRY = /^([-dl])\S*\s+\d+\s+\S+\s+\S+\s+(\d+)\s+\S+\s+\S+\s+\S+\s(.+)$/;

export const entriesIn = (listing: string): RemoteEntry[] =>
  listing.split(/\r?\n/).flatMap((line) => {
    const [, letter = '', size, name = ''] = ENTRY.exec(line) ?? [];
    const kind = KINDS[letter] ?? 'file';
    return name
      ? [{ name: kind === 'link' ? name.replace(/ -> .*/, '') : name, kind, size: Number(size) }]
      : [];
  });

/** Tells each whole per cent once. */
const percentages = (total: number, onPercentage: TransferWish['onPercentage']) => {
  let last = -1;
  return (done: number) => {
    const percentage = total > 0 ? Math.floor((100 * done) / total) : 100;
    if (percentage > last) {
      last = percentage;
      onPercentage?.(percentage);
    }
  };
};

/** Fails when the user cancels. */
const cancelOf = (signal?: AbortSignal) =>
  new Promise<never>((_, reject) => {
    const cancel = () => reject(new Error(TRANSFER_CANCELLED));
    if (signal?.aborted) cancel();
    signal?.addEventListener('abort', cancel);
  });

interface Facilities {
  connectTcp: ConnectTcp;
  files: Pick<Files, 'readBytes' | 'details' | 'appendBytes' | 'move' | 'remove'>;
}

/** The same on every device. */
export const createFtp = ({ connectTcp, files }: Facilities): Ftp => {
  /** One conversation, which ends with the work, or amid it when that is cancelled. */
  const during = async <Result>(
    server: FtpServer,
    work: (conversation: Conversation) => Promise<Result>,
    signal?: AbortSignal,
  ): Promise<Result> => {
    const conversation = converse(connectTcp, server, signal);
    try {
      return await Promise.race([conversation.then(work), cancelOf(signal)]);
    } finally {
      conversation.then(
        ({ close }) => close(),
        () => {},
      );
    }
  };

  return {
    remove: (server, remote) =>
      during(server, async ({ ask }) => {
        await ask(`DELE ${remote}`, 2);
      }),

    list: (server, path) =>
      during(server, async ({ ask, next, openData }) => {
        const pieces: Uint8Array[] = [];
        const data = await openData((bytes) => pieces.push(bytes));
        await ask(`LIST ${path}`, 1);
        await data.ended;
        await next(2);
        return entriesIn(pieces.map(textOf).join(''));
      }),

    async download(server, remote, local, { onPercentage, signal } = {}) {
      const part = `${local}.part`;
      let isOver = false;
      await files.remove(part);
      try {
        await during(
          server,
          async ({ ask, next, openData }) => {
            const total = Number(await ask(`SIZE ${remote}`, 2));
            const tell = percentages(total, onPercentage);
            let done = 0;
            let writing = Promise.resolve();
            const data = await openData((bytes) => {
              writing = writing.then(async () => {
                if (isOver) return;
                await files.appendBytes(part, bytes);
                done += bytes.length;
                tell(done);
              });
            });
            tell(0);
            await ask(`RETR ${remote}`, 1);
            await data.ended;
            await next(2);
            await writing;
            if (done !== total) {
              throw new Error(`Only ${done} of ${total} bytes have come`);
            }
          },
          signal,
        );
        await files.move(part, local);
      } catch (error) {
        isOver = true;
        await files.remove(part);
        throw error;
      }
    },

    async upload(server, local, remote, { onPercentage, signal } = {}) {
      const { size: total } = await files.details(local);
      await during(server, async ({ ask, next, openData }) => {
        const data = await openData(() => {});
        if (signal?.aborted) throw new Error(TRANSFER_CANCELLED);
        await ask(`STOR ${remote}`, 1);
        const tell = percentages(total, onPercentage);
        tell(0);
        let failure: unknown;
        const sendAll = async () => {
          for (let start = 0; start < total && !failure; start += PIECE) {
            const piece = await files.readBytes(local, { start, length: PIECE });
            if (failure) return;
            await data.send(piece);
            tell(start + piece.length);
          }
        };
        await Promise.race([sendAll(), cancelOf(signal)]).catch((error: unknown) => {
          failure = error;
        });
        data.close();
        // Why it took no more, such as a card that is full, it says now.
        const refusal = await (failure ? inTime(next(2), TIME_TO_END, LATE) : next(2)).then(
          () => undefined,
          (error: unknown) => error,
        );
        if (failure || refusal) {
          // A chartplotter would install half an update. Until it has answered, it may still write what had come.
          await inTime(ask(`DELE ${remote}`, 2), TIME_TO_END, LATE).catch(() => {});
          throw (signal?.aborted ? failure : refusal) ?? failure;
        }
      });
    },
  };
};
