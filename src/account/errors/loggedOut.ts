import { store } from '@/app/store/holder';
import { t } from '@/app/texts';
import { dialog } from '@/ui/dialogs/dialog';
import { logoutAndNavigateToSplash } from '../signOut';

/** Tells a user whose session has ended, and signs out. */
export const loggedOut = () =>
  dialog(
    t('logout_notice'),
    [{ text: t('ok'), onPress: () => store().dispatch(logoutAndNavigateToSplash()) }],
    {
      cancelable: false,
    },
  );
