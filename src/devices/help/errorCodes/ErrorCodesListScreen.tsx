/*
 * Lists the errors that the managed device has now, built the same way as the history: entries and
 * code table from the store, joined by explained, sorted and drawn by ErrorList. Around the list
 * it adds a warning while the device isn't connected and a button to the history.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { WarningBox } from '@/ui/notices/WarningBox';
import { useManagedMotor } from '../../link/motors/liveData';
import { getManagedDeviceActiveErrors, getManagedDeviceErrorCodes } from '../../registry/managedDeviceState';
import { useHelpHeader } from '../HelpPage';
import { ErrorList } from './ErrorList';
import { explained } from './errorCodes';

/** What the managed device complains about now, as far as the phone has heard of it. */
const ErrorCodesListScreen = () => {
  useHelpHeader(t('device_screens.error_codes_screen.header_title'));
  // Decides on the warning only. The errors come from the store, so they stay listed without a
  // connection, and the warning tells the user that they may be out of date.
  const { isManagedDeviceConnected } = useManagedMotor();
  const entries = useSelector(getManagedDeviceActiveErrors);
  const table = useSelector(getManagedDeviceErrorCodes);
  // Without entries this gives an empty array, and ErrorList then shows emptyText. The notice and
  // the footer appear in that case too, so the history can still be reached.
  const errors = useMemo(() => explained(entries, table, 'active'), [entries, table]);
  return (
    <ErrorList
      errors={errors}
      title={t('device_screens.error_codes_screen.current_error_codes_section')}
      sortLabel={t('device_screens.error_codes_screen.sort_by_button')}
      emptyText={t('device_screens.error_codes_screen.no_errors_detected')}
      notice={
        isManagedDeviceConnected ? null : (
          <WarningBox
            iconOverride={GorlinIcons.BluetoothOff}
            title={t('device_screens.error_codes_screen.not_connected_alert_title')}
            description={t('device_screens.error_codes_screen.not_connected_alert_description')}
            containerStyle={styles.notice}
          />
        )
      }
      footer={
        <GorlinButton
          text={t('device_screens.error_codes_screen.check_history_button')}
          mode={ButtonMode.Text}
          shape={ButtonTextShape.Lozenge}
          onPress={() => navigationUtils.navigate('ErrorCodesListHistoryScreen')}
        />
      }
    />
  );
};
export default ErrorCodesListScreen;

const styles = StyleSheet.create({ notice: { margin: 16 } });
