import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import type { HttpAnswer } from '../http/http';
import { createDisk, createTestPlatform, type Disk } from '../testing/testPlatform';
import { createDownloads } from './createDownloads';
import type { Download, DownloadRequest } from './downloads';

const URL = 'http://trips.example/7';
const request = { id: 'trip-7', url: URL, destination: 'trip-7.json' };

/** Answers when the test says so. */
const createServer = () => {
  const asked: ((status: number) => void)[] = [];
  const http = () =>
    new Promise<HttpAnswer>((resolve) => {
      asked.push((status) => resolve({ status, url: URL, text: async () => '[1,2]' }));
    });
  return { asked, http };
};

let disk: Disk;
let phone: ReturnType<typeof createTestPlatform>;
let server: ReturnType<typeof createServer>;
const startPhone = () => {
  phone = createTestPlatform(disk);
  server = createServer();
  phone.scripted.http = server.http;
};
beforeEach(() => {
  disk = createDisk();
  startPhone();
});

const listenTo = (download: Download) => {
  const heard: (string | number)[] = [];
  download.listen({
    onBegin: () => heard.push('begin'),
    onProgress: (part) => heard.push(part),
    onDone: () => heard.push('done'),
    onError: ({ message }) => heard.push(message),
  });
  return heard;
};
const answer = async (index: number, status = 200) => {
  await vi.waitFor(() => expect(server.asked).toHaveLength(index + 1));
  server.asked[index]?.(status);
};

it('puts the file at its destination when it is whole', async () => {
  await phone.platform.files.writeText('trip-7.json', 'the old one');
  const download = phone.platform.downloads.start(request);
  const heard = listenTo(download);
  await answer(0);
  await vi.waitFor(() => expect(heard).toEqual(['begin', 0.5, 'done']));
  expect(await phone.platform.files.readText('trip-7.json')).toBe('[1,2]');
  expect(await phone.platform.downloads.existing()).toEqual([]);
});

it.each(['{"trip-7":{"url', 'null', '{"old":null}'])(
  'brings a file also when the list of unfinished ones is damaged: %s',
  async (list) => {
    disk.keyValue.set('downloads', list);
    const heard = listenTo(phone.platform.downloads.start(request));
    await answer(0);
    await vi.waitFor(() => expect(heard.at(-1)).toBe('done'));
    expect(await phone.platform.downloads.existing()).toEqual([]);
  },
);

it('tells of a failure, and leaves nothing of the file', async () => {
  const { files } = phone.platform;
  const heard = listenTo(phone.platform.downloads.start(request));
  await files.writeText(`${files.temporary}/trip-7.part`, '[1');
  await answer(0, 404);
  await vi.waitFor(() => expect(heard).toEqual(['begin', 'HTTP 404']));
  expect([await files.exists('trip-7.json'), await files.list(files.temporary)]).toEqual([false, []]);
});

it('ends a download when another one takes its place', async () => {
  const before = listenTo(phone.platform.downloads.start(request));
  await vi.waitFor(() => expect(server.asked).toHaveLength(1));
  const heard = listenTo(phone.platform.downloads.start(request));
  await answer(0);
  await answer(1);
  await vi.waitFor(() => expect(heard).toEqual(['begin', 0.5, 'done']));
  expect(before).not.toContain('done');
});

it('does nothing while it is paused, whatever still comes', async () => {
  const download = phone.platform.downloads.start(request);
  await vi.waitFor(() => expect(server.asked).toHaveLength(1));
  await download.pause();
  const heard = listenTo(download);
  await answer(0);
  await vi.waitFor(() => expect(download.percent).toBe(0.5));
  expect([heard, download.state]).toEqual([[], 'PAUSED']);
  download.resume();
  await answer(1);
  await vi.waitFor(() => expect(heard).toEqual(['begin', 0.5, 'done']));
});

it('begins none that was paused or stopped while it waited for its turn', async () => {
  const { downloads } = phone.platform;
  const [first, , , , paused, stopped, last] = [1, 2, 3, 4, 5, 6, 7].map((id) =>
    downloads.start({ ...request, id: `trip-${id}`, url: `${URL}?${id}`, destination: `trip-${id}.json` }),
  );
  if (!first || !paused || !stopped || !last) throw new Error('There are seven');
  const heard = [first, paused, stopped, last].map(listenTo);
  await vi.waitFor(() => expect(server.asked).toHaveLength(4));
  await paused.pause();
  await stopped.stop();
  await answer(3);
  await answer(4);
  await vi.waitFor(() => expect(heard.at(-1)).toEqual(['begin', 0.5, 'done']));
  expect(heard).toEqual([['begin'], [], [], ['begin', 0.5, 'done']]);
  paused.resume();
  await answer(5);
  await vi.waitFor(() => expect(heard[1]?.at(-1)).toBe('done'));
});

it('hands all to an iPhone at once, which goes on with nothing else in the pocket', async () => {
  phone.scripted.os = 'ios';
  const heard = [1, 2, 3, 4, 5, 6, 7].map((id) =>
    listenTo(phone.platform.downloads.start({ ...request, id: `trip-${id}` })),
  );
  await vi.waitFor(() => expect(heard).toEqual(heard.map(() => ['begin'])));
});

it('fetches nothing that was stopped while it began', async () => {
  const { files, downloads } = phone.platform;
  const making = vi.spyOn(files, 'makeFolder').mockImplementation(() => download.stop());
  const download = downloads.start(request);
  const heard = listenTo(download);
  await vi.waitFor(() => expect(making).toHaveBeenCalled());
  await downloads.existing();
  expect([heard, server.asked]).toEqual([[], []]);
});

it('can go on after a restart, but never with a header, which is not kept', async () => {
  phone.platform.downloads.start(request);
  phone.platform.downloads.start({ ...request, id: 'secret', headers: { Authorization: 'Bearer abc' } });
  await phone.platform.downloads.existing();
  expect([...disk.keyValue.values()].join()).not.toContain('abc');

  startPhone();
  const [download, ...others] = await phone.platform.downloads.existing();
  expect(others).toEqual([]);
  expect(download).toMatchObject({ id: 'trip-7', state: 'PAUSED', percent: 0 });
  expect(server.asked).toEqual([]);
  download?.resume();
  await vi.waitFor(() => expect(server.asked).toHaveLength(1));
  await download?.stop();
  startPhone();
  expect(await phone.platform.downloads.existing()).toEqual([]);
});

describe('a server that breaks off', () => {
  /** Of which each run brings one letter more. Answers what lay there before each. */
  const bring = async (requests: Partial<DownloadRequest>[], freeSpace = 1_000_000_000) => {
    const found: string[] = [];
    for (const wish of requests) {
      startPhone();
      const { files, keyValue } = phone.platform;
      files.freeSpace = async () => freeSpace;
      const downloads = createDownloads({
        device: phone.platform.device,
        files,
        keyValue,
        beginTransfer: (_request, path) => ({
          async run() {
            const before = await files.readText(path).catch(() => '');
            found.push(before);
            await files.writeText(path, `${before}a`);
            throw new Error('The connection broke');
          },
          pause: async () => {},
          cancel: () => {},
        }),
      });
      const heard = listenTo(downloads.start({ ...request, isLasting: true, ...wish }));
      await vi.waitFor(() => expect(heard.at(-1)).toBe('The connection broke'));
      // What has failed waits for its user.
      expect(await downloads.existing()).toEqual([]);
    }
    return found;
  };

  it.each([
    ['goes on where it stopped', {}, undefined, ['', 'a', 'aa']],
    ['begins anew with another file', { url: 'http://trips.example/8' }, undefined, ['', '', 'a']],
    ['begins anew with what may have changed', { isLasting: false }, undefined, ['', '', '']],
    ['begins anew when the phone was full', {}, 1000, ['', '', '']],
  ])('%s', async (_what, wish, freeSpace, found) => {
    expect(await bring([{}, wish, wish], freeSpace)).toEqual(found);
  });

  it('leaves nothing once nobody wants it', async () => {
    await bring([{}]);
    await phone.platform.downloads.discard(request.id);
    expect(await phone.platform.files.list(phone.platform.files.temporary)).toEqual([]);
  });
});

it.each([
  ['silence', 'silent', 1, () => {}],
  ['file without an end', 'no end', 30, (tell: () => void) => void setInterval(tell, 1000)],
])('gives up a %s', async (_what, message, minutes, begin) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { files, keyValue } = phone.platform;
  const cancel = vi.fn();
  const downloads = createDownloads({
    device: phone.platform.device,
    files,
    keyValue,
    beginTransfer: () => ({
      run(onProgress) {
        begin(() => onProgress(1, 0));
        return new Promise(() => {});
      },
      pause: async () => {},
      cancel,
    }),
  });
  const heard = listenTo(downloads.start(request));
  await vi.advanceTimersByTimeAsync((minutes - 0.5) * 60_000);
  expect(cancel).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([heard.at(-1), cancel.mock.calls.length]).toEqual([expect.stringContaining(message), 1]);
});
