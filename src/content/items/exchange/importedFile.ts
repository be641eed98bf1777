import { getUserId } from '@/core/session/accountSelectors';
import { loginComplete } from '@/core/session/loginComplete';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { createTurns } from '@/platform/inTurn';
import { lastSegment, listHandedFiles, takeIn, tellFailure } from './handedFiles';

const importWith =
  (address = ''): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const wanted = address.startsWith('content:/') ? await takeIn(address) : lastSegment(address);
    const files = await listHandedFiles();
    if (files.length > 0) {
      const { importFiles } = await import('./gpxImport');
      await dispatch(importFiles(files, wanted));
    }
  };

/** One at a time: a start looks for the same file several times, and each would import it. */
const turns = perRun(() => createTurns());

/**
 * Offers the places and routes of the GPX files that other applications have handed over, the one at the address among
 * them. They wait until somebody is signed in.
 */
export const getImportedGPXFile =
  (fileLocation?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A link may come before the tokens are back from the device's safe.
    if (getUserId(getState())) {
      await loginComplete();
      await turns()(() => dispatch(importWith(fileLocation))).catch(
        fileLocation ? tellFailure : dispatchCatchError,
      );
    }
  };
