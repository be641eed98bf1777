import { isAuthorized } from '@/core/location/permission';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { tell } from '@/ui/modals/tell';
import { subscribeAdapterState } from '../../link/motors/adapterState';
import { commonAddPellarNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';

const KINDS = ['bluetoothConnect', 'bluetoothScan'] as const;

/** Android has two permissions, and opens no dialog again for one that was refused twice. */
const requestPermissions = (): AppThunk<Promise<void>> => async (dispatch) => {
  const { device, permissions } = platform();
  const known = [];
  for (const kind of KINDS) known.push(await permissions.status(kind));
  if (device.os === 'ios' || known.includes('blocked')) {
    await openAppSettings();
    return;
  }
  const answers = [];
  for (const kind of KINDS) answers.push(isAuthorized(await permissions.request(kind)));
  const [, mayScan] = answers;
  if (answers.every(Boolean)) {
    await dispatch(subscribeAdapterState());
    return;
  }
  dispatch(
    tell({
      title: 'permissions.update_permissions',
      description: mayScan ? 'permissions.bluetooth_connect_required' : 'permissions.bluetooth_scan_required',
      primaryActionLabel: 'ok',
      onPrimaryAction: openAppSettings,
      secondaryActionLabel: 'cancel',
    }),
  );
};

export const BleUnauthorizedScreen = () => {
  useNavigationOptions(commonAddPellarNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      title={t('ble_unauthorized_screen_title')}
      detailInfo={t('ble_unauthorized_screen_info')}
      primaryButton={{ text: t('authorize_bluetooth'), onPress: () => dispatch(requestPermissions()) }}
      secondaryButton={{ text: t('cancel'), onPress: navigationUtils.goBack }}
    />
  );
};
