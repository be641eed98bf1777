import type { AppThunk } from '@/core/store/types';
import { delay } from '@/measures/time';
import { getDetectedMfdIp } from '../devicesMonitorState';

/** Milliseconds between two looks at the list. */
const PAUSE = 1000;

/** Answers where a unit is, as soon as it is listed. Nothing if that takes longer than so many seconds, or nobody waits any more. */
export const waitForUnit =
  (
    serialNumber: string | undefined,
    longestWait: number,
    isWanted = () => true,
  ): AppThunk<Promise<string | undefined>> =>
  async (_dispatch, getState) => {
    for (let waited = 0; isWanted(); waited += 1) {
      const address = getDetectedMfdIp(serialNumber, getState());
      if (address !== undefined || waited === longestWait) {
        return address;
      }
      await delay(PAUSE);
    }
    return undefined;
  };
