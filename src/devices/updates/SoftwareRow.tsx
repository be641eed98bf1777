import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { getUploaderTask } from '@/core/transfers/uploaderState';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinCircularProgress,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  ListItemSize,
} from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { modelIsZorvikMFD } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';
import { getManagedDevice } from '../registry/managedDeviceState';
import { verifySoftwareUpdateInstalled } from './installation';
import {
  FirmwareUpdateStatus,
  getManagedDeviceActiveUpdate,
  getManagedDeviceUpdate,
  getManagedDeviceUpdateStatus,
  getManagedMfdUpdateDownloadPercentage,
} from './managedDeviceUpdate';
import { versionOf } from './manifest';
import { getZorvikABUpdaterUpdatePercentage } from './transfer/airState';
import { getMfdUpdateUploadPercentage } from './transfer/uploadState';
import { continueUpdate, reviewUpdate } from './updateActions';

const Status = FirmwareUpdateStatus;

interface Look {
  text?: TextKey;
  /** Of the button for the next step. */
  button?: TextKey;
  /** Something runs, which a press ends. */
  isBusy?: boolean;
  hasLongPress?: boolean;
}
const LOOKS: Record<FirmwareUpdateStatus, Look> = {
  [Status.Updated]: {},
  [Status.OutDated]: { text: 'device_info_screen.new_version', button: 'download' },
  [Status.DownloadingUpdate]: { text: 'device_info_screen.downloading', isBusy: true },
  [Status.DownloadingUpdateFailed]: { text: 'device_info_screen.download_failed', button: 'retry' },
  [Status.Briefcased]: { text: 'device_info_screen.ready_to_update', button: 'update', hasLongPress: true },
  [Status.Processing]: { text: 'device_info_screen.preparing_data', isBusy: true },
  [Status.Updating]: { text: 'device_info_screen.transferring', isBusy: true },
  [Status.PendingInstallVerification]: {
    text: 'device_info_screen.pending_verification',
    hasLongPress: true,
  },
  [Status.VerifyingInstall]: { text: 'device_info_screen.verifying_update', hasLongPress: true },
  [Status.UpdateLater]: { text: 'device_info_screen.waiting_update' },
};

const getPercentage = (state: RootState) => {
  if (getManagedDeviceUpdateStatus(state) === Status.DownloadingUpdate) {
    return getManagedMfdUpdateDownloadPercentage(state);
  }
  const taskId = getManagedDeviceActiveUpdate(state)?.taskId;
  if (taskId) {
    return getUploaderTask(state, taskId)?.percentage ?? 0;
  }
  const isNewer = modelIsZorvikMFD(getManagedDevice(state)?.properties.model);
  return (isNewer ? getZorvikABUpdaterUpdatePercentage : getMfdUpdateUploadPercentage)(state) ?? 0;
};

interface Props {
  /** The managed one. */
  device: RegisteredDevice;
  isConnected: boolean;
}

/** Which software a device runs, and the way to newer one. */
export const SoftwareRow = ({ device, isConnected }: Props) => {
  const dispatch = useAppDispatch();
  const status = useSelector(getManagedDeviceUpdateStatus) ?? Status.Updated;
  const offered = useSelector(getManagedDeviceUpdate);
  const update = useSelector(getManagedDeviceActiveUpdate);
  const percentage = Math.round(useSelector(getPercentage));
  const { device_software_version: installed } = device;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them may decide what becomes of an update.
  useEffect(() => {
    if (isConnected) dispatch(reviewUpdate()).catch(dispatchCatchError);
  }, [dispatch, isConnected, status, offered, installed]);
  useEffect(() => {
    // It was away, or the user was: it may have installed what it got.
    if (isConnected) dispatch(verifySoftwareUpdateInstalled()).catch(dispatchCatchError);
  }, [dispatch, isConnected]);

  const { text, button, isBusy, hasLongPress } = LOOKS[status];
  // At sea the phone may have an older one than there is.
  const newVersion = update?.version ?? (offered && versionOf(offered));
  const press = (isLong: boolean) => dispatch(continueUpdate(isLong)).catch(dispatchCatchError);
  return (
    <GorlinListItem
      size={ListItemSize.Large}
      middleComponent={
        <GorlinListItemMiddle
          title={t('device_info_screen.sw_version')}
          subtitle={installed || t('device_info_screen.missing_sw_version')}
          tailLabel={text && t(text, { version: newVersion, newVersion, percentage })}
        />
      }
      rightComponent={
        isBusy ? (
          <GorlinCircularProgress
            progress={percentage}
            loop={percentage === 0}
            iconName={GorlinIcons.Cross}
            accessibilityLabel={t('cancel')}
            onPress={() => press(false)}
          />
        ) : (
          button && (
            <GorlinButton
              text={t(button)}
              mode={ButtonMode.Text}
              shape={ButtonTextShape.Lozenge}
              onPress={() => press(false)}
            />
          )
        )
      }
      onLongPress={hasLongPress ? () => press(true) : undefined}
    />
  );
};
