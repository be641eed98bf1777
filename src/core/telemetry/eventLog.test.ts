/*
 * Checks on the phone's disk that event names are logged only after the switch is on, in the order
 * they were tracked.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { turnOnSegmentEvents } from './eventLog';
import { segmentTrack } from './reports';

let run: Run;
afterEach(() => run.end());

it('writes the names of events down, one behind the other, once a test has asked for it', async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  segmentTrack('Before');
  turnOnSegmentEvents();
  segmentTrack('Consent viewed');
  segmentTrack('Map "Setting"');
  // `segmentTrack` doesn't wait for its writes, so they must finish before the file is read.
  await vi.advanceTimersByTimeAsync(0);
  expect(run.phone.disk.files.get('/documents/segments.log')).toBe(
    String.raw`"Consent viewed""Map \"Setting\""`,
  );
});
