/*
 * Records a whole day, 86,400 positions one second apart, and compares an early stretch of 5,000
 * with the last one. Function calls and characters written have to be about the same for both, so
 * that the cost of a position doesn't grow with the length of the track. Memory and size on the
 * disk are told without a limit.
 */
import { expect, it } from 'vitest';
import { createApplication } from '@/app/createApplication';
import { startRecordingTrack } from '@/content/tracks/recording/recordTrack';
import { createDisk, createTestPlatform } from '@/platform/testing/testPlatform';
import { callsOf, positionUnderWay, tell } from './measuring';

const DAY = 86_400;
const PART = 5000;
const MB = 1024 * 1024;

it('does no more for one more position after a day than at the start', async () => {
  const disk = createDisk();
  const phone = createTestPlatform(disk);
  const { store, restored, kill } = createApplication(phone.platform);
  await restored;
  await store.dispatch(startRecordingTrack());
  // The sailing waits until the recording has asked the phone for positions; earlier ones could be
  // missing from the full day expected below.
  await expect.poll(() => phone.positions.wish?.inBackground).toBe(true);

  // A day back, so that the last position is dated at about the time when the sailing begins, not
  // in the future.
  const begun = Date.now() - DAY * 1000;
  const sail = async (from: number, to: number) => {
    for (let second = from; second < to; second++) {
      phone.heard.position.tell(positionUnderWay(second, begun + second * 1000));
      // Each is on the disk before the next one comes.
      await new Promise(setImmediate);
    }
  };
  let characters = 0;
  const { set } = disk.entries;
  disk.entries.set = (name, text) => {
    // The whole text counts at each write, so an entry rewritten longer and longer would show in
    // the late stretch.
    characters += text.length;
    return set.call(disk.entries, name, text);
  };
  const costFrom = async (second: number) => {
    const before = characters;
    const calls = await callsOf(() => sail(second, second + PART));
    return { calls, written: characters - before };
  };
  const memory = process.memoryUsage().heapUsed;
  // The first 5,000 are left out of the comparison. The stretches start at 0, 5,000, 10,000 and
  // 81,400, without gap or overlap.
  await sail(0, PART);
  const early = await costFrom(PART);
  await sail(2 * PART, DAY - PART);
  const late = await costFrom(DAY - PART);
  const { pieces } = store.getState().recordingTrack;
  // A recording that became cheap by dropping positions would fail here.
  expect(pieces.flat()).toHaveLength(DAY);

  const written = [...disk.entries].filter(([name]) => name.startsWith('recordingTrack/'));
  const size = written.reduce((sum, [, text]) => sum + text.length, 0);
  tell(
    'recording 86,400 positions: memory',
    `${((process.memoryUsage().heapUsed - memory) / MB).toFixed(0)} MB`,
  );
  tell('recording 86,400 positions: on the disk', `${(size / MB).toFixed(0)} MB`);
  // Both stretches have 5,000 positions, so the quotients hold for a single one: 1.1 means a tenth
  // more.
  const [calls, text] = [late.calls / early.calls, late.written / early.written];
  tell('one more position after a day / at the start: calls of functions', calls.toFixed(2));
  tell('… what is written', text.toFixed(2));
  kill();
  expect(calls).toBeLessThan(1.1);
  expect(text).toBeLessThan(1.1);
}, 300_000);
