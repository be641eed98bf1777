import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { tell } from '@/ui/modals/tell';
import {
  getSoftwareUpdates,
  type SoftwareUpdate,
  SoftwareUpdateStatus,
  updateState,
} from './softwareUpdates';
import { isFileWhole } from './updateFiles';

// Nothing goes to a device before its file was looked into, whatever way it takes there.

type File = Pick<SoftwareUpdate, 'localUrl' | 'sha1sum'>;

/**
 * Whether the phone has the very file that was downloaded. Another one is thrown away, so that the next try fetches the right one,
 * unless it is the right one for another device: two of the makers' files may have one name.
 */
export const hasFile =
  ({ localUrl, sha1sum }: File): AppThunk<Promise<boolean>> =>
  async (_dispatch, getState) => {
    const { files } = platform();
    try {
      const isWhole = sha1sum ? await isFileWhole(localUrl, sha1sum) : await files.exists(localUrl);
      const isWanted = getSoftwareUpdates(getState()).some(
        (update) => update.localUrl === localUrl && update.sha1sum !== sha1sum,
      );
      if (!isWhole && !isWanted) await files.remove(localUrl);
      return isWhole;
    } catch {
      return false;
    }
  };

/** It has to come from the makers anew. */
export const refuseFile =
  (id: string): AppThunk =>
  (dispatch) => {
    dispatch(updateState(id, SoftwareUpdateStatus.downloadFailed));
    dispatch(tell({ title: 'something_went_wrong', description: 'update_file_is_damaged' }));
  };
