import { getIsRecordingEnabled } from '@/content/tracks/recording/recordingSelectors';
import { dialog } from '@/core/dialogs/dialog';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { hasUnsentItems, logoutAndNavigateToSplash } from '../signOut';
import { signOnAgain } from '../singleSignOn';

/** A sign-out would take along what the cloud hasn't got yet. Whoever signs in anew loses nothing. */
const hasToLose = (state: RootState) => hasUnsentItems(state) || getIsRecordingEnabled(state);

const endSession = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!hasToLose(getState()) || !(await dispatch(signOnAgain()))) {
    await dispatch(logoutAndNavigateToSplash());
  }
};

const notice = perRun(() => ({ isOpen: false }));

/** Tells a user whose session has ended, and signs out. Every return of the internet may find that out again. */
export const loggedOut = () => {
  if (notice().isOpen) {
    return;
  }
  notice().isOpen = true;
  const onPress = () => {
    notice().isOpen = false;
    store().dispatch(endSession());
  };
  dialog(t('logout_notice'), [{ text: t('ok'), onPress }], { cancelable: false });
};
