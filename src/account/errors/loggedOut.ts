import { store } from '@/app/store/holder';
import { t } from '@/app/texts';
import { platform } from '@/platform';
import { logoutAndNavigateToSplash } from '../signOut';

/** Tells a user whose session has ended, and signs out. */
export const loggedOut = () =>
  platform().showAlert({
    message: t('logout_notice'),
    cancelable: false,
    buttons: [{ text: t('ok'), onPress: () => store().dispatch(logoutAndNavigateToSplash()) }],
  });
