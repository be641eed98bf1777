import { perRun } from '@/core/store/holder';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';

const MARK = 'armed';

/** Lies on the disk while the alarm is armed. Nothing else of the alarm outlives the application. */
export const armedMark = perRun(() => {
  const files = platform().openTextFiles('anchoring');
  const inTurn = createTurns();
  const change = (work: () => Promise<void>) => {
    inTurn(work).catch(dispatchCatchError);
  };
  let stands = false;
  return {
    /** Where the disk is full, it has to be called again. */
    set: () =>
      change(async () => {
        if (!stands) await files.write(MARK, 'true');
        stands = true;
      }),
    clear: () =>
      change(async () => {
        stands = false;
        await files.remove(MARK);
      }),
    isThere: () => inTurn(async () => (await files.read(MARK)) !== null),
  };
});
