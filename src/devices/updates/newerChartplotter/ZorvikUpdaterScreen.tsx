/*
 * Turns the state of the update flow in the store into the view that belongs to it, from the
 * version check through the download and the way to the unit's Wi-Fi to the transfer. The
 * container settles what has to be there first, the unit and then the version info, and hands over
 * to UpdateSteps, which passes the network states on to WayToUnit. Buttons dispatch to the store
 * or go back; the next view follows from the state that this leaves behind. The version check is
 * the step that starts without a press, once its view is mounted.
 */
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { shouldUpdate } from '../../device/versions';
import { ManualWifiConnectionPrimerScreen } from '../../network/screens/ManualWifiConnectionPrimerScreen';
import { MfdInteractionActivityHOC } from '../../parts/InteractionActivity';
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
} from './airState';
import { downloadCancel, downloadUpdate } from './archive';
import { verifyMavrinDeviceExistOnCurrentNetwork } from './nearbyUnits';
import {
  connectingToMavrinWifi,
  connectToMavrinWifiManually,
  detectDeviceOnCurrentNetwork,
} from './reachUnit';
import { leaveToUnit, resetAndGoBack } from './updaterFlow';
import {
  DownloadedComponent,
  DownloadingComponent,
  ErrorComponent,
  UpdateAvailableComponent,
  UpdateTransferredComponent,
  UpdateTransferringComponent,
  UpdateUpToDateComponent,
  ZorvikUpdateDetectingComponent,
} from './updaterViews';
import { startUpdateServer, updateCancel } from './updateServer';
import { detectUpdate } from './versionCheck';

/** Of the update, in bytes. */
const share = ({ updateSize }: UpdateVersionInfo, percentage = 0) => (percentage * updateSize) / 100;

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
  // Mounting starts the check, after 500 ms. Leaving sooner clears the timer and nothing is asked;
  // once the check runs, this cleanup no longer stops it. A new arg object counts as a change and
  // starts the wait over.
  useEffect(() => {
    const detect = () => dispatch(detectUpdate(arg.model, arg.version)).catch(dispatchCatchError);
    const timer = setTimeout(detect, TIME_TO_READ);
    return () => clearTimeout(timer);
  }, [dispatch, arg]);
  return <ZorvikUpdateDetectingComponent model={arg.model} onCancel={onCancel} />;
};

/**
 * Makes press handlers of thunks. The dispatch happens at the press, not while rendering, and a
 * rejected promise goes to dispatchCatchError, since nobody awaits what a handler does.
 */
const useRun = () => {
  const dispatch = useAppDispatch();
  return (thunk: AppThunk<Promise<unknown>>) => () => void dispatch(thunk).catch(dispatchCatchError);
};

/** The way to the unit, which has to be on the phone's network. Nothing to see in any other state. */
const WayToUnit = ({
  arg,
  transfer,
  onRetry,
}: {
  arg: ZorvikUpdaterArg;
  /**
   * Starts the transfer once the user continues from the manual connection; onRetry goes through
   * the search for the unit again.
   */
  transfer: () => void;
  onRetry: () => void;
}) => {
  const dispatch = useAppDispatch();
  const { ssid, password, model } = arg;
  const state = useSelector(getZorvikABUpdaterState);
  switch (state) {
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
            { text: t('retry'), onPress: onRetry, style: 'secondary' },
          ]}
        />
      );
    case UpdateState.MANUALLY_CONNECT_HOTSPOT:
      return (
        <ManualWifiConnectionPrimerScreen
          name={model}
          ssid={ssid}
          passphrase={password}
          onVerifyConnectSuccess={() => verifyMavrinDeviceExistOnCurrentNetwork(arg)}
          onContinue={transfer}
        />
      );
    default:
      return null;
  }
};

/** From the download of a known update until the unit has it. */
const UpdateSteps = ({ arg, info }: { arg: ZorvikUpdaterArg; info: UpdateVersionInfo }) => {
  const run = useRun();
  const state = useSelector(getZorvikABUpdaterState);
  const error = useSelector(getZorvikABUpdaterError)?.message;
  // Undefined while the flow has no download task, which share counts as 0. At 40 percent of
  // 50,000,000 bytes it gives 20,000,000.
  const downloaded = useSelector(getZorvikABUpdaterDownloadPercentage);
  const fetched = useSelector(getZorvikABUpdaterUpdatePercentage);
  const debugInfo = useSelector(getZorvikABUpdaterDebugInfo);

  const download = run(downloadUpdate(info));
  const transfer = run(startUpdateServer(info));
  // From the device's own page the unit may already be on the phone's network, so that is looked
  // at first. Another entry, or a missing one, goes to the unit's Wi-Fi instead. Both ways are
  // handed transfer to carry on with.
  const reachUnit =
    arg.entry === UpdateEntry.DeviceInfoScreen ? detectDeviceOnCurrentNetwork : connectingToMavrinWifi;
  const findAndTransfer = run(reachUnit(arg, transfer));
  const leave = run(leaveToUnit(arg));
  const unit = { serialNumber: arg.serialNumber, updateInfo: info };
  const size = { totalSizeInByte: info.updateSize };

  switch (state) {
    case UpdateState.READY_TO_DOWNLOAD:
      // READY_TO_DOWNLOAD alone does not mean that there is something newer: the installed and the
      // offered version are compared here.
      return shouldUpdate(info.version, info.newVersion) ? (
        <UpdateAvailableComponent
          {...unit}
          debugInfo={debugInfo}
          onCancel={navigationUtils.goBack}
          onStartDownload={download}
        />
      ) : (
        <UpdateUpToDateComponent {...unit} debugInfo={debugInfo} onClose={leave} />
      );
    case UpdateState.DOWNLOAD_ERROR:
      return <ErrorComponent hint={t('zorvik_update_download_error', { error })} onRetry={download} />;
    case UpdateState.DOWNLOADING:
      return (
        <DownloadingComponent
          {...unit}
          {...size}
          downloadedSizeInByte={share(info, downloaded)}
          onCancel={run(downloadCancel())}
        />
      );
    case UpdateState.READY_TO_UPDATE:
      return (
        <DownloadedComponent
          {...unit}
          {...size}
          onCancel={navigationUtils.goBack}
          onStartUpdating={findAndTransfer}
        />
      );
    // WayToUnit reads the state itself, so a state added to its switch has to be listed here too,
    // or it falls to the default below.
    case UpdateState.DETECT_DEVICE_ON_CURRENT_NETWORK:
    case UpdateState.CONNECT_HOTSPOT:
    case UpdateState.CONNECT_HOTSPOT_ERROR:
    case UpdateState.MANUALLY_CONNECT_HOTSPOT:
      return <WayToUnit arg={arg} transfer={transfer} onRetry={findAndTransfer} />;
    case UpdateState.UPDATING:
      return (
        <UpdateTransferringComponent
          {...unit}
          {...size}
          debugInfo={debugInfo}
          transferredSizeInByte={share(info, fetched)}
          onCancel={run(updateCancel())}
        />
      );
    // Retry starts the transfer again without looking for the unit first, unlike the retry on the
    // way to it.
    case UpdateState.UPDATE_ERROR: {
      const hint = t('zorvik_update_transfer_error', { error });
      return (
        <ErrorComponent hint={debugInfo ? `${hint}\nDebugInfo:${debugInfo}` : hint} onRetry={transfer} />
      );
    }
    case UpdateState.UPDATE_FINISH:
      return <UpdateTransferredComponent {...unit} debugInfo={debugInfo} onClose={leave} />;
    // A state without a view of its own is named by its key in the message, and retry resets the
    // flow.
    default:
      return (
        <ErrorComponent
          hint={t('zorvik_update_unknown_state', { state: getUpdateStateString(state) })}
          onRetry={run(resetAndGoBack())}
        />
      );
  }
};

/** The update of a newer chartplotter, in whatever state it has reached. */
const ZorvikUpdaterContainer = () => {
  const dispatch = useAppDispatch();
  const reset = useRun()(resetAndGoBack());
  const state = useSelector(getZorvikABUpdaterState);
  const arg = useSelector(getZorvikABUpdaterArg);
  const info = useSelector(getZorvikABUpdaterVersionInfo);
  const error = useSelector(getZorvikABUpdaterError)?.message;
  // Names the state and what is lacking, for instance "when state is INIT, the initArg (false) is
  // empty".
  const unknown = (what: string) =>
    t('zorvik_update_unknown_error', {
      error: `when state is ${getUpdateStateString(state)}, the ${what} (false) is empty`,
    });

  // Goes first, as the branches below read arg.
  if (!arg) {
    return <ErrorComponent hint={unknown('initArg')} onRetry={reset} />;
  }
  if (state === UpdateState.READY_TO_DETECT) {
    return <ZorvikUpdaterDetectingAdapter arg={arg} onCancel={reset} />;
  }
  // Both detection states are settled before info is looked at: setting an argument keeps an older
  // versionInfo, and with that these states would end in the default of UpdateSteps.
  if (state === UpdateState.UPDATE_DETECTED_ERROR) {
    const hint = t('check_software_version_error', { error });
    // Setting the argument again brings back READY_TO_DETECT and clears the error; the detecting
    // view then mounts anew, and with it the check begins.
    return <ErrorComponent hint={hint} onRetry={() => dispatch(zorvikUpdaterSetInitArg({ ...arg }))} />;
  }
  return info ? (
    <UpdateSteps arg={arg} info={info} />
  ) : (
    <ErrorComponent hint={unknown('versionInfo')} onRetry={reset} />
  );
};
export default ZorvikUpdaterContainer;
