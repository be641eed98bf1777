/*
 * Lists the solved errors of the managed device. Raw entries and the table of error codes come
 * from the store, explained joins them, and ErrorList sorts and draws the result. Internal users
 * also get a button over the list that dispatches resetDeviceErrors, as long as there is something
 * to delete.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { getUserEmail } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { resetDeviceErrors } from '../../registry/deviceActions';
import { getManagedDeviceErrorCodes, getManagedDeviceHistoryErrors } from '../../registry/managedDeviceState';
import { useHelpHeader } from '../HelpPage';
import { ErrorList } from './ErrorList';
import { explained } from './errorCodes';

/** What the managed device doesn't complain about any more. */
const ErrorCodesListHistoryScreen = () => {
  useHelpHeader(t('device_screens.error_codes_history_screen.header_title'));
  const dispatch = useAppDispatch();
  const { right, bottom } = useSafeAreaInsets();
  // The selector may give no address, and the check is handed a string in any case.
  const isInternalUser = internalUserEmailCheck(useSelector(getUserEmail) ?? '');
  const entries = useSelector(getManagedDeviceHistoryErrors);
  const table = useSelector(getManagedDeviceErrorCodes);
  // Marks every entry 'solved', which makes ErrorState pick the solved label and colour. An entry
  // that the table doesn't know stays in the list with its bare id.
  const errors = useMemo(() => explained(entries, table, 'solved'), [entries, table]);
  return (
    <View style={styles.screen}>
      <ErrorList
        errors={errors}
        title={t('device_screens.error_codes_history_screen.error_codes_history_section')}
        sortLabel={t('device_screens.error_codes_history_screen.sort_by_button')}
        emptyText={t('device_screens.error_codes_history_screen.no_errors_detected')}
      />
      {isInternalUser && errors.length > 0 ? (
        <GorlinButton
          text="Delete"
          iconName={GorlinIcons.Delete}
          containerStyle={[styles.delete, { right: right + 16, bottom: bottom + 16 }]}
          onPress={() => dispatch(resetDeviceErrors())}
        />
      ) : null}
    </View>
  );
};
export default ErrorCodesListHistoryScreen;

/**
 * The delete button is positioned absolutely inside screen, which fills the page. It sits 16 from
 * the insets: a bottom inset of 34 puts it at 50.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  delete: { position: 'absolute', width: 150 },
});
