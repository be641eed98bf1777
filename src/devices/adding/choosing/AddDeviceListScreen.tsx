import { StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { GorlinText } from '@/design';
import { t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { getDeviceImageByType } from '../../device/deviceImages';
import {
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
  DeviceFamily,
  type DeviceKind,
} from '../../device/vocabulary';
import { useDeviceHeader } from '../../parts/useDeviceHeader';
import { useFindWatch } from '../../watch/useFindWatch';
import { isConnected } from '../../watch/watchState';
import { type Choice, DeviceChoice } from './DeviceChoice';

/** Leads to the hubs, or tells how the watch is set up first. */
const addWatch = (): AppThunk => (dispatch, getState) => {
  if (isConnected(getState())) {
    navigationUtils.navigate('ConnectWatchToRovanePrimerScreen');
  } else {
    dispatch(
      tell({
        title: 'add_device_screens.initial_screen.connect_watch',
        description: 'add_device_screens.initial_screen.setup_watch_steps',
        primaryActionLabel: 'ok',
      }),
    );
  }
};

/** Which kind of device it is; whoever sees its code already needs no more questions. */
const AddDeviceListScreen = () => {
  const dispatch = useAppDispatch();
  useFindWatch();
  useDeviceHeader(t('add_device_screens.initial_screen.header_title'));
  const choices: Record<DeviceKind, Choice | undefined> = {
    [DEVICE_TYPE_MFD]: {
      title: t('add_device_screens.initial_screen.chartplotter'),
      screen: 'AddMfdScreen',
    },
    [DEVICE_TYPE_PELLAR]: {
      title: t('add_device_screens.initial_screen.trolling_motor'),
      screen: 'AddTrollingMotorScreen',
    },
    // That screen asks which of the two motors it is.
    [DEVICE_TYPE_QUESSA]: undefined,
    [DEVICE_TYPE_LORVEX]: {
      title: t('add_device_screens.initial_screen.sailing_processor'),
      screen: 'QRCodeScanScreen',
      params: { qrCodeType: DeviceFamily.LORVEX },
    },
    [DEVICE_TYPE_APPLE_WATCH]: {
      title: t('add_device_screens.initial_screen.sardel_watch'),
      onPress: () => dispatch(addWatch()),
    },
  };
  return (
    <View style={styles.screen}>
      <DeviceChoice
        question={<GorlinText>{t('add_device_screens.initial_screen.screen_description')}</GorlinText>}
        choices={Object.entries(choices).flatMap(([kind, choice]) =>
          choice ? { ...choice, picture: getDeviceImageByType(kind) } : [],
        )}
        footer={<View style={styles.belowButton} />}
      />
      <ScreenFooter
        primaryLabel={t('add_device_screens.initial_screen.i_see_a_qr_code_button')}
        primaryAction={() => navigationUtils.navigate('QRCodeScanScreen')}
      />
    </View>
  );
};
export default AddDeviceListScreen;

const styles = StyleSheet.create({ screen: { flex: 1 }, belowButton: { height: 80 } });
