import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type CloudAnswer, Run, type SentRequest } from '@/app/testing/run';
import { getModalParams } from '@/ui/modals/modalsState';
import { removeDownloadTask, requestDownloadTask, syncBackgroundDownloadTasks } from './downloader';
import { downloadTaskSuccess, getDownloaderTask } from './downloaderState';

const URL = 'https://updates.example/chart plotter.upd';
const file = { url: URL, destination: 'updates/7.upd' };
/** Of the text "abc". */
const SHA1 = 'a9993e364706816aba3e25717850c26c9cd0d89d';

let run: Run;
let answer: (request: SentRequest) => CloudAnswer;
const task = (id = '7') => getDownloaderTask(run.state, id);
const settle = () => vi.advanceTimersByTimeAsync(1);
const start = (id: string, options: Parameters<typeof requestDownloadTask>[1]) =>
  run.store.dispatch(requestDownloadTask(id, options));

beforeEach(async () => {
  answer = () => [200, 'abc'];
  run = await Run.start({ answer: (request) => answer(request) });
});
afterEach(() => run.end());

it('brings a file with a token that goes nowhere else, and lets Android go on meanwhile', async () => {
  const isShown = () => run.phone.backgroundWork.has('download');
  const shown: boolean[] = [];
  answer = () => {
    shown.push(isShown());
    return [200, 'abc'];
  };
  start('7', { ...file, sha1sum: SHA1.toUpperCase(), authorization: 'secret' });
  expect(task()).toMatchObject({ url: URL, type: 'upd', percentage: 0, paused: false });
  await settle();
  expect(task()?.percentage).toBe(100);
  expect([...shown, isShown()]).toEqual([true, false]);
  expect(run.sent.map(({ address, headers }) => [address, headers])).toEqual([
    ['https://updates.example/chart%20plotter.upd', { Authorization: 'Bearer secret' }],
  ]);
  expect(JSON.stringify(run.state.downloaderState)).not.toContain('secret');
});

it('deletes a file that is not the one that was wanted', async () => {
  start('7', { ...file, sha1sum: '0'.repeat(40) });
  await settle();
  expect(task()).toBeUndefined();
  expect(await run.phone.platform.files.exists(file.destination)).toBe(false);
});

it('takes no file for whole that was given up while it was checked', async () => {
  const { files } = run.phone.platform;
  let tell = (_sum: string) => {};
  const checking = vi.spyOn(files, 'sha1sum').mockReturnValue(
    new Promise((resolve) => {
      tell = resolve;
    }),
  );
  start('7', { ...file, sha1sum: SHA1 });
  await settle();
  expect(checking).toHaveBeenCalled();
  await run.store.dispatch(removeDownloadTask('7'));
  run.answer = () => new Promise(() => {});
  start('7', { ...file, sha1sum: SHA1 });
  tell(SHA1);
  await settle();
  expect(task()?.percentage).toBe(0);
});

it('brings the same file once, and offers to give the other download up', async () => {
  start('7', file);
  expect(() => start('7', { ...file, url: 'https://other.example' })).toThrow('existed task 7');
  expect(() => start('8', file)).toThrow(`Duplicated task ${URL}, please check before request`);
  const params = getModalParams(run.state);
  expect(params).toMatchObject({ secondaryActionLabel: 'software_update_procedure.kill' });
  if (params && 'onSecondaryAction' in params) params.onSecondaryAction?.();
  await settle();
  expect(task()).toBeUndefined();
});

it('begins a failed download anew', async () => {
  answer = () => [503, ''];
  start('7', file);
  await settle();
  expect(task()).toMatchObject({ error: { message: 'HTTP 503' } });
  answer = () => [200, 'abc'];
  start('7', file);
  await settle();
  expect(task()).toMatchObject({ percentage: 100 });
  expect(task()?.error).toBeUndefined();
});

it('after a restart goes on with what can go on, and settles the rest', async () => {
  answer = () => [503, ''];
  const never = new Promise<CloudAnswer>(() => {});
  run.answer = () => never;
  start('plain', file);
  start('with a token', { url: 'https://a.example', destination: 'a.json', authorization: 'x' });
  start('complete', { url: 'https://b.example', destination: 'b.json', authorization: 'x' });
  await settle();
  await run.phone.platform.files.writeText('b.json', '[]');
  run = await run.restart();
  run.answer = () => [200, 'abc'];
  await run.store.dispatch(syncBackgroundDownloadTasks());
  await settle();
  expect(task('plain')?.percentage).toBe(100);
  expect(task('with a token')?.error).toBe('File failed to download');
  expect(task('complete')).toMatchObject({ percentage: 100 });
});

it('gives a download up though the phone refuses its storage', async () => {
  const { downloads, files } = run.phone.platform;
  const refuse = () => Promise.reject(new Error('The storage is locked'));
  answer = () => [200, 'abc'];
  start('7', file);
  run.answer = () => new Promise(() => {});
  start('8', { ...file, url: 'https://other.example' });
  await settle();
  Object.assign(downloads, { existing: refuse });
  vi.spyOn(files, 'remove').mockImplementation(refuse);
  for (const id of ['7', '8']) await run.store.dispatch(removeDownloadTask(id));
  expect([task('7'), task('8')]).toEqual([undefined, undefined]);
});

it('lets nobody hear of a download that is gone', async () => {
  start('7', file);
  await run.store.dispatch(removeDownloadTask('7'));
  expect(run.store.dispatch(downloadTaskSuccess('7'))).toBeUndefined();
});
