import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { GorlinIcons } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { openProcessorSettings } from '../../link/lorvex/settingsPage/settingsPage';
import { authenticationOf } from '../../link/lorvex/storedAuthentication';
import { getConnectedMfdIp } from '../../registry/managedDeviceSelectors';
import { getAllDeviceAuthentications } from '../../registry/registrySelectors';
import { checkForSensorLogs } from '../../sensorLogs/checkForSensorLogs';
import {
  getManagedDeviceSensorLogsPercentage,
  getSensorLogIsLoading,
  getSensorLogLastUpdate,
  getSensorLogRunningInfoByDeviceId,
} from '../../sensorLogs/sensorLogsState';
import { MenuRow } from './MenuRow';

/** How far the phone is with the unit's sailing data. */
const syncText = (state: RootState, id: string) => {
  const logs = getSensorLogRunningInfoByDeviceId(state, id);
  if (logs.some(({ syncing }) => syncing === 'downloading')) {
    const percentage = getManagedDeviceSensorLogsPercentage(state, logs);
    return t('sync_sensor_logs.sync_in_progress', { percentage });
  }
  const time = getSensorLogLastUpdate(state, id);
  return time
    ? t('last_sync', { time: getTimeAgoString(time, Date.now(), i18n) })
    : t('sync_sensor_logs.never_been_synced');
};

const syncLogs =
  (id: string, onBusy: (isBusy: boolean) => void): AppThunk =>
  (dispatch, getState) => {
    const ip = getConnectedMfdIp(getState());
    const authentication = authenticationOf(getAllDeviceAuthentications(getState()), id);
    dispatch(checkForSensorLogs(id, ip, authentication, onBusy)).catch(dispatchCatchError);
  };

/** What only a sailing processor offers that the phone is connected with. */
export const ProcessorRows = ({ device: { serial_number = '' } }: { device: RegisteredDevice }) => {
  const dispatch = useAppDispatch();
  const [isBusy, setBusy] = useState(false);
  const isLoading = useSelector((state: RootState) => getSensorLogIsLoading(state, serial_number));
  const subtitle = useSelector((state: RootState) => syncText(state, serial_number));
  return (
    <>
      <MenuRow
        icon={GorlinIcons.Settings}
        title="settings"
        onPress={() => dispatch(openProcessorSettings())}
      />
      <MenuRow
        icon={GorlinIcons.Link}
        title="sync_sensor_logs.sync_data"
        subtitle={subtitle}
        disabled={isLoading || isBusy}
        onPress={() => dispatch(syncLogs(serial_number, setBusy))}
      />
    </>
  );
};
