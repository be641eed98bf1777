import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { beginTransfer } from './phone';

const phone = vi.hoisted(() => ({
  kept: undefined as string | undefined,
  done: [] as string[],
  isSlow: false,
}));
vi.mock('../files/phone', () => ({ uriOf: (path: string) => path }));
vi.mock('expo-file-system', () => {
  class File {
    uri = '7.part';
    get exists() {
      return phone.kept !== undefined;
    }
    get size() {
      return phone.kept?.length ?? 0;
    }
    textSync = () => phone.kept;
    create = () => {};
    write = (text: string) => {
      phone.kept = text;
    };
    delete = () => {
      phone.kept = undefined;
    };
  }
  class DownloadTask {
    state = 'active';
    static fromSavable = ({ resumeData }: { resumeData: string }) =>
      Object.assign(new DownloadTask(), { resumeData });
    resumeData = 'where it was';
    async downloadAsync() {
      phone.done.push('anew');
      return phone.isSlow ? new Promise<never>(() => {}) : new File();
    }
    cancel = () => {};
    async resumeAsync() {
      phone.done.push(this.resumeData);
      if (this.resumeData === '99') throw new Error('Unable to download a file: HTTP 416');
      return new File();
    }
    pauseAsync = async () => {};
    savable = () => ({ resumeData: this.resumeData });
  }
  return { DownloadTask, File };
});
const { OS } = Platform;
beforeEach(() => {
  phone.done = [];
});
afterEach(() => Object.assign(Platform, { OS }));

const transfer = () => beginTransfer({ id: '7', url: 'https://a.example', destination: '7' }, '7.part');

it.each([
  ['begins where nothing has come', 'android', undefined, ['anew']],
  ['goes on behind what has come to an Android phone', 'android', 'new soft', ['8']],
  ['begins anew where nothing more can come', 'android', '9'.repeat(99), ['99', 'anew']],
  ['goes on as an iPhone has noted it', 'ios', 'a note', ['a note']],
])('%s', async (_what, os, kept, done) => {
  Object.assign(Platform, { OS: os });
  phone.kept = kept;
  expect(await transfer().run(() => {})).toBe(true);
  expect(phone.done).toEqual(done);
});

it('keeps for an iPhone what it has to know to go on', async () => {
  Object.assign(Platform, { OS: 'ios' });
  phone.kept = undefined;
  const own = transfer();
  await own.run(() => {});
  await own.pause();
  await transfer().run(() => {});
  expect(phone.done).toEqual(['anew', 'where it was']);
});

it('ends with what is cancelled, also where Android says nothing more', async () => {
  Object.assign(phone, { kept: undefined, isSlow: true });
  const own = transfer();
  const run = own.run(() => {});
  await Promise.resolve();
  own.cancel();
  expect(await run).toBe(false);
});

it('begins nothing that was paused while the way to its server was still closed', async () => {
  const own = transfer();
  const run = own.run(() => {});
  await own.pause();
  expect([await run, phone.done]).toEqual([false, []]);
});
