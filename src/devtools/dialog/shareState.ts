import { devWarn } from '@/core/liveLog/developmentLog';
import { store } from '@/core/store/holder';
import { platform } from '@/platform';
import { printed } from '../panels/printed';
import { visibleSlices } from '../state/visibleSlices';

/** Holds nothing else. */
const FOLDER = 'sharedState';

/** Offers the state as a file, which is gone again once the sheet has closed, whatever has become of it. */
export const shareState = async () => {
  const { files, shareSheet } = platform();
  const path = `${files.documents}/${FOLDER}/redux_store_${Date.now()}.json`;
  try {
    await files.writeText(path, printed(visibleSlices(store().getState())));
    await shareSheet.shareFile(path, 'application/json');
  } catch (error) {
    devWarn('The state could not be shared', error);
  } finally {
    // The next start finds what stays.
    await files.remove(path).catch((error) => devWarn('The shared state was kept', error));
  }
};

/** What an application that was killed over an open sheet has left. */
export const removeSharedStates = () => platform().files.remove(FOLDER);
