import { beforeEach, expect, it, vi } from 'vitest';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { type Drive, ftpPorts } from '../../../simulators/boat/network/ftpPorts';
import type { ConnectTcp } from '../tcp/tcp';
import { createTestFiles } from '../testing/testFiles';
import { createFtp, entriesIn } from './createFtp';
import { TRANSFER_CANCELLED } from './ftp';

const server = { address: '127.0.0.21', user: 'anonymous', password: 'any' };
/** Several pieces long. */
const UPDATE = 'update'.repeat(200_000);

let drive: Drive;
let boat: BoatNetwork;
let disk: Map<string, string>;
let ftp: ReturnType<typeof createFtp>;
beforeEach(() => {
  drive = {
    cards: new Set(['SD1']),
    files: new Map([
      ['SD1/old.upd', Buffer.from('old')],
      ['manuals/my boat.pdf', Buffer.from('%PDF')],
    ]),
  };
  boat = new BoatNetwork();
  boat.add({ id: 'helm', address: '127.0.0.21', ports: ftpPorts(drive) });
  disk = new Map([['/documents/MFDUpdate/a.upd', UPDATE]]);
  const { connectTcp } = boat.phone('skerry');
  ftp = createFtp({ connectTcp, files: createTestFiles(disk) });
});

it('lists what is there, and a card that was put in as a link', async () => {
  expect(await ftp.list(server, '.')).toEqual([
    { name: 'SD1', kind: 'link', size: 0 },
    { name: 'manuals', kind: 'folder', size: 0 },
  ]);
  expect(await ftp.list(server, 'manuals/')).toEqual([{ name: 'my boat.pdf', kind: 'file', size: 4 }]);
  expect(entriesIn('drwx------ 2 0 0 4096 Jan 1 2020 a  b\nnonsense\n')).toEqual([
    { name: 'a  b', kind: 'folder', size: 4096 },
  ]);
  await expect(ftp.list(server, '.\r\nDELE SD1/old.upd')).rejects.toThrow('line break');
});

it('brings a file to a card whole, and tells how far it is', async () => {
  const percentages: number[] = [];
  await ftp.upload(server, 'MFDUpdate/a.upd', 'SD1/a.upd', { onPercentage: (now) => percentages.push(now) });
  expect(String(drive.files.get('SD1/a.upd')) === UPDATE).toBe(true);
  expect(percentages).toEqual([0, 21, 43, 65, 87, 100]);

  drive.refusal = '550 The card is locked';
  await expect(ftp.upload(server, 'MFDUpdate/a.upd', 'SD1/b.upd')).rejects.toThrow('The card is locked');
});

it('says that a card is full, and leaves nothing on it', async () => {
  drive.room = 500_000;
  await expect(ftp.upload(server, 'MFDUpdate/a.upd', 'SD1/a.upd')).rejects.toThrow('The card is full');
  expect(drive.files.has('SD1/a.upd')).toBe(false);
});

it('gives a unit up that takes nothing any more', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { connectTcp } = boat.phone('skerry');
  const stuck = () => new Promise<void>(() => {});
  const half: ConnectTcp = (target, listener) => ({
    ...connectTcp(target, listener),
    ...(target.port !== 21 && { send: stuck }),
  });
  const upload = createFtp({ connectTcp: half, files: createTestFiles(disk) }).upload;
  const failed = expect(upload(server, 'MFDUpdate/a.upd', 'SD1/a.upd')).rejects.toThrow('silent');
  for (let second = 0; second < 40; second += 1) {
    await new Promise(setImmediate);
    await vi.advanceTimersByTimeAsync(1000);
  }
  await failed;
  vi.useRealTimers();
});

it('leaves no half file behind, neither on a card nor on the phone', async () => {
  const cancel = new AbortController();
  const onPercentage = (now: number) => now > 40 && cancel.abort();
  const upload = ftp.upload(server, 'MFDUpdate/a.upd', 'SD1/a.upd', { onPercentage, signal: cancel.signal });
  await expect(upload).rejects.toThrow(TRANSFER_CANCELLED);
  expect([...drive.files.keys()]).toEqual(['SD1/old.upd', 'manuals/my boat.pdf']);

  await ftp.download(server, 'manuals/my boat.pdf', 'documents/my boat.pdf');
  expect(disk.get('/documents/documents/my boat.pdf')).toBe('%PDF');
  boat.change('helm', { breaksOff: true });
  await expect(ftp.download(server, 'SD1/old.upd', 'old.upd')).rejects.toThrow();
  expect([...disk.keys()].filter((path) => path.includes('old'))).toEqual([]);
});

it('gives up a server that never ends an answer, or never sends what it has announced', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const open = new Set<number>();
  const strange =
    (greeting: string): ConnectTcp =>
    ({ port }, { onOpen, onBytes }) => {
      const say = (text: string) => queueMicrotask(() => onBytes(new TextEncoder().encode(text)));
      open.add(port);
      queueMicrotask(onOpen);
      if (port === 21) say(greeting);
      const answer = (command: string) =>
        command.startsWith('PASV')
          ? '227 ok (8,8,8,8,4,1)'
          : command.startsWith('LIST')
            ? '150 go'
            : '230 ok';
      return {
        send: async (bytes) => say(`${answer(new TextDecoder().decode(bytes))}\r\n`),
        close: () => void open.delete(port),
      };
    };
  const list = (greeting: string) =>
    createFtp({ connectTcp: strange(greeting), files: createTestFiles(disk) }).list(server, '.');
  await expect(list('x'.repeat(200_000))).rejects.toThrow('never ends');
  const failed = expect(list('220 hi\r\n')).rejects.toThrow('silent');
  await vi.advanceTimersByTimeAsync(40_000);
  await failed;
  expect([...open]).toEqual([]);
  vi.useRealTimers();
});
