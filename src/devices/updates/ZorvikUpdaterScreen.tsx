import { type ComponentProps, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { type GuideScreenProps, TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { MfdInteractionActivityHOC } from '../adding/network/InteractionActivity';
import { shouldUpdate } from '../device/versions';
import { ManualWifiConnectionPrimerScreen } from '../network/screens/ManualWifiConnectionPrimerScreen';
import {
  getUpdateStateString,
  getZorvikABUpdaterArg,
  getZorvikABUpdaterDebugInfo,
  getZorvikABUpdaterDownloadPercentage,
  getZorvikABUpdaterError,
  getZorvikABUpdaterState,
  getZorvikABUpdaterUpdatePercentage,
  getZorvikABUpdaterVersionInfo,
  UpdateEntry,
  UpdateState,
  type UpdateVersionInfo,
  type ZorvikUpdaterArg,
  zorvikUpdaterSetInitArg,
} from './transfer/airState';
import { downloadCancel, downloadUpdate } from './transfer/archive';
import { verifyMavrinDeviceExistOnCurrentNetwork } from './transfer/nearbyUnits';
import {
  connectingToMavrinWifi,
  connectToMavrinWifiManually,
  detectDeviceOnCurrentNetwork,
} from './transfer/reachUnit';
import { leaveToUnit, resetAndGoBack } from './transfer/updaterFlow';
import { startUpdateServer, updateCancel } from './transfer/updateServer';
import { detectUpdate } from './transfer/versionCheck';
import { ZorvikItem } from './transfer/ZorvikItem';

const BYTES_IN_MB = 1024 * 1024;
const megabytes = (bytes: number) => Math.floor(bytes / BYTES_IN_MB);
const share = ({ updateSize }: UpdateVersionInfo, percentage = 0) => ({
  current: megabytes((percentage * updateSize) / 100),
  total: megabytes(updateSize),
});

/** Something has failed. The button does it again. */
const ErrorComponent = ({ title, hint, onRetry }: { title?: string; hint: string; onRetry: () => void }) => (
  <MfdInteractionActivityHOC
    error
    title={title ?? t('software_update_available')}
    hint={hint}
    buttons={[{ text: t('retry'), onPress: onRetry, style: 'primary' }]}
  />
);

/** Milliseconds for which the user reads what is looked for. */
const TIME_TO_READ = 500;

const ZorvikUpdaterDetectingAdapter = ({
  arg,
  onCancel,
}: {
  arg: ZorvikUpdaterArg;
  onCancel: () => void;
}) => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const detect = () => dispatch(detectUpdate(arg.model, arg.version)).catch(dispatchCatchError);
    const timer = setTimeout(detect, TIME_TO_READ);
    return () => clearTimeout(timer);
  }, [dispatch, arg]);
  return (
    <MfdInteractionActivityHOC
      title={t('check_software_version_for_model', { model: arg.model })}
      hint={t('one_moment')}
      buttons={[{ text: t('cancel'), onPress: onCancel }]}
    />
  );
};

interface Step extends Omit<GuideScreenProps, 'title'> {
  title?: string;
  unit: Omit<ComponentProps<typeof ZorvikItem>, 'serialNumber' | 'info'>;
}

/** The update of a newer chartplotter, in whatever state it has reached. */
const ZorvikUpdaterContainer = () => {
  const dispatch = useAppDispatch();
  const state = useSelector(getZorvikABUpdaterState);
  const arg = useSelector(getZorvikABUpdaterArg);
  const info = useSelector(getZorvikABUpdaterVersionInfo);
  const error = useSelector(getZorvikABUpdaterError)?.message;
  const downloaded = useSelector(getZorvikABUpdaterDownloadPercentage);
  const fetched = useSelector(getZorvikABUpdaterUpdatePercentage);
  const debugInfo = useSelector(getZorvikABUpdaterDebugInfo);

  const run = (thunk: AppThunk<Promise<unknown>>) => () => void dispatch(thunk).catch(dispatchCatchError);
  const reset = run(resetAndGoBack());
  const unknown = (what: string) =>
    t('zorvik_update_unknown_error', {
      error: `when state is ${getUpdateStateString(state)}, the ${what} (false) is empty`,
    });

  if (!arg) {
    return <ErrorComponent hint={unknown('initArg')} onRetry={reset} />;
  }
  if (state === UpdateState.READY_TO_DETECT) {
    return <ZorvikUpdaterDetectingAdapter arg={arg} onCancel={reset} />;
  }
  if (state === UpdateState.UPDATE_DETECTED_ERROR) {
    const hint = t('check_software_version_error', { error });
    return <ErrorComponent hint={hint} onRetry={() => dispatch(zorvikUpdaterSetInitArg({ ...arg }))} />;
  }
  if (!info) {
    return <ErrorComponent hint={unknown('versionInfo')} onRetry={reset} />;
  }

  const { ssid, password, serialNumber } = arg;
  const { newVersion } = info;
  const download = run(downloadUpdate(info));
  const transfer = run(startUpdateServer(info));
  const reachUnit =
    arg.entry === UpdateEntry.DeviceInfoScreen ? detectDeviceOnCurrentNetwork : connectingToMavrinWifi;
  const findAndTransfer = run(reachUnit(arg, transfer));
  const leave = run(leaveToUnit(arg));
  const goBack = { text: t('cancel'), onPress: navigationUtils.goBack };
  const confirmLeave = () =>
    dialogWithMessage(t('transfer_complete'), t('leave_mobile_process_detail'), [
      { text: t('close') },
      { text: t('leave_mobile_process'), onPress: leave },
    ]);
  const step = ({ title = t('software_update_available'), unit, ...guide }: Step) => (
    <TrollingMotorGuideScreen title={title} {...guide}>
      <ZorvikItem serialNumber={serialNumber} info={info} {...unit} />
    </TrollingMotorGuideScreen>
  );

  switch (state) {
    case UpdateState.READY_TO_DOWNLOAD:
      return shouldUpdate(info.version, newVersion)
        ? step({
            detailInfo: t('found_a_newer_version_chartplotter'),
            unit: {
              icon: 'alert-circle-outline',
              highlight: t('latest_software_version', { version: newVersion }),
              right: { text: t('update'), onPress: download },
              debugInfo,
            },
            secondaryButton: goBack,
          })
        : step({
            title: t('software_is_up_to_date'),
            detailInfo: t('on_the_latest_software_version'),
            unit: {
              icon: 'check',
              highlight: t('version_is_the_latest_version', { version: newVersion }),
              debugInfo,
            },
            secondaryButton: { text: t('close'), onPress: leave },
          });
    case UpdateState.DOWNLOAD_ERROR:
      return <ErrorComponent hint={t('zorvik_update_download_error', { error })} onRetry={download} />;
    case UpdateState.DOWNLOADING:
      return step({
        detailInfo: t('downloading_the_software_update'),
        unit: { highlight: t('downloading_current_mb_of_total_mb', share(info, downloaded)), right: 'busy' },
        secondaryButton: { text: t('cancel'), onPress: run(downloadCancel()) },
      });
    case UpdateState.READY_TO_UPDATE:
      return step({
        detailInfo: t('the_update_downloaded'),
        unit: { icon: 'check', highlight: t('update_downloaded_total_mb', share(info)) },
        primaryButton: { text: t('start_update'), onPress: findAndTransfer },
        secondaryButton: goBack,
      });
    case UpdateState.DETECT_DEVICE_ON_CURRENT_NETWORK:
      return <MfdInteractionActivityHOC title={t('scanning_for_devices', { ssid })} hint={t('one_moment')} />;
    case UpdateState.CONNECT_HOTSPOT:
      return <MfdInteractionActivityHOC title={t('connecting_to', { name: ssid })} hint={t('one_moment')} />;
    case UpdateState.CONNECT_HOTSPOT_ERROR:
      return (
        <MfdInteractionActivityHOC
          error
          title={t('connecting_to', { name: ssid })}
          hint={t('cant_connect_to_wifi', { ssid })}
          buttons={[
            {
              text: t('connect_manually'),
              onPress: () => dispatch(connectToMavrinWifiManually()),
              style: 'primary',
            },
            { text: t('retry'), onPress: findAndTransfer, style: 'secondary' },
          ]}
        />
      );
    case UpdateState.MANUALLY_CONNECT_HOTSPOT:
      return (
        <ManualWifiConnectionPrimerScreen
          name={arg.model}
          ssid={ssid}
          passphrase={password}
          onVerifyConnectSuccess={() => verifyMavrinDeviceExistOnCurrentNetwork(arg)}
          onContinue={transfer}
        />
      );
    case UpdateState.UPDATING:
      return step({
        detailInfo: t('transferring_the_software_update'),
        unit: {
          highlight: t('transferring_current_mb_of_total_mb', share(info, fetched)),
          right: 'busy',
          debugInfo,
        },
        secondaryButton: { text: t('cancel'), onPress: run(updateCancel()) },
      });
    case UpdateState.UPDATE_ERROR: {
      const hint = t('zorvik_update_transfer_error', { error });
      return (
        <ErrorComponent hint={debugInfo ? `${hint}\nDebugInfo:${debugInfo}` : hint} onRetry={transfer} />
      );
    }
    case UpdateState.UPDATE_FINISH:
      return step({
        detailInfo: t('transfer_complete'),
        unit: { icon: 'check', highlight: t('transfer_complete'), debugInfo },
        secondaryButton: { text: t('close'), onPress: confirmLeave },
      });
    default:
      return (
        <ErrorComponent
          hint={t('zorvik_update_unknown_state', { state: getUpdateStateString(state) })}
          onRetry={reset}
        />
      );
  }
};
export default ZorvikUpdaterContainer;
