/*
 * Connects the list of account entries to the store, the navigation and the browser. Selectors
 * supply what the list shows, and each entry it reports is looked up in one table of actions,
 * which dispatch, open another screen or, for the export, ask first.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { useSelector } from 'react-redux';
import { dataExportSetLoading, ExportType } from '@/content/items/exchange/exportRequest';
import { getPlacesArray } from '@/content/places/placesState';
import { purgeWRnT } from '@/content/purge';
import { getRoutes } from '@/content/routes/routesState';
import { URLS } from '@/core/config';
import { closableAlert, dialogWithMessage } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getHaveAccountPassword, getUserData } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { openUrl } from '@/core/systemLinks/systemLinks';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { getScriptUpdateLabel } from '@/settings/beta/scriptUpdate';
import { getGorlinNavigationBar } from '@/ui/screens/navigationBar';
import { logoutAndNavigateToSplash } from '../signOut';
import { attemptSignOn, setOrChangeQuarnPassword } from '../singleSignOn';
import type { AccountEntry } from './Account';
import { Account } from './Account';

/**
 * Answers with a boolean and not with the lists, so a changed place does not render the screen
 * again unless the answer flips.
 */
const hasSomethingToExport = (state: RootState) =>
  getPlacesArray(state).length > 0 || getRoutes(state).length > 0;

/** Who is signed in, and what they can do about it. */
const AccountScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { theme } = useGorlinTheme();
  const user = useSelector(getUserData);
  const canExport = useSelector(hasSomethingToExport);

  // A layout effect sets the bar before the screen is painted, so no other title flashes up. It
  // runs again with a new theme, because the bar is built from it.
  useLayoutEffect(() => {
    const title = t('account');
    navigation.setOptions(getGorlinNavigationBar(theme, { backButton: true, title }, navigation));
  }, [navigation, theme]);

  // Without places and routes it only says so. Otherwise the export begins with the dispatch
  // behind the second button, and cancelling changes nothing.
  const openGPXExportDialog = () => {
    if (!canExport) {
      closableAlert(t('you_have_no_data'), t('you_have_no_data_description'));
      return;
    }
    dialogWithMessage(t('export_my_map_data'), t('export_your_data_as_gpx'), [
      { text: t('cancel') },
      { text: t('export'), onPress: () => dispatch(dataExportSetLoading(ExportType.All)) },
    ]);
  };
  // A migrated account goes through single sign-on; any other, also while there is no user, gets
  // the web page. Whether a password exists plays no part here, only in the wording of the entry.
  const changePassword = () =>
    user?.sso_migrated
      ? dispatch(attemptSignOn(setOrChangeQuarnPassword()))
      : openUrl(URLS.RESET_PASSWORD_URL_SCHEME);

  // The Record makes the compiler ask for an action for each entry. It is built on each render, so
  // the actions see the current user and `canExport`.
  const actions: Record<AccountEntry, () => unknown> = {
    export_my_map_data: openGPXExportDialog,
    change_password: changePassword,
    account_options: () => navigationUtils.navigate('AccountOptionsScreen'),
    beta_settings: () => navigationUtils.navigate('AccountBetaScreen'),
    purge_wrnt_data: () => dispatch(purgeWRnT()),
    log_out: () => dispatch(logoutAndNavigateToSplash()),
    delete_account: () => navigationUtils.navigate('DeleteAccountScreen'),
  };
  // Two selectors are called inside the JSX. That keeps the order of hooks only as long as nothing
  // above returns early.
  return (
    <Account
      user={user}
      scriptUpdateLabel={useSelector(getScriptUpdateLabel)}
      haveAccountPassword={useSelector(getHaveAccountPassword)}
      onPress={(entry) => actions[entry]()}
    />
  );
};
export default AccountScreen;
