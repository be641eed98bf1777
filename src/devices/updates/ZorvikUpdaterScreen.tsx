import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { getDownloaderTaskPercentage } from '@/core/transfers/downloaderState';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator, PaperText } from '@/ui/paper';
import { shouldUpdate } from '../device/versions';
import { BusyStep } from '../network/screens/BusyStep';
import { ManualWifiConnectionPrimerScreen } from '../network/screens/ManualWifiConnectionPrimerScreen';
import {
  getUpdateStateString,
  getZorvikABUpdater,
  UpdateState,
  type UpdateVersionInfo,
  type ZorvikUpdaterArg,
  zorvikUpdaterManuallyConnectingHotSpot,
  zorvikUpdaterSetInitArg,
} from './transfer/airState';
import { cancelOffer } from './transfer/overTheAir';
import {
  detectUpdate,
  downloadCancel,
  downloadUpdate,
  findAndUpdate,
  isUnitHere,
  leaveToUnit,
  networkOf,
  offerUpdate,
  resetAndGoBack,
} from './transfer/updaterFlow';

const BYTES_IN_MB = 1024 * 1024;
const megabytes = (bytes: number) => Math.floor(bytes / BYTES_IN_MB);
const share = ({ updateSize }: UpdateVersionInfo, percentage = 0) => ({
  current: megabytes((percentage * updateSize) / 100),
  total: megabytes(updateSize),
});

type Run = (thunk: AppThunk<Promise<void>>) => () => void;

/** Something has failed. The button does it again. */
const Failure = ({ text, onRetry }: { text: string; onRetry: () => void }) => (
  <TrollingMotorGuideScreen
    title={t('software_update_available')}
    detailInfo={text}
    primaryButton={{ text: t('retry'), onPress: onRetry }}
  />
);

/** Milliseconds for which the user reads what is looked for. */
const TIME_TO_READ = 500;

const Detecting = ({ arg, run }: { arg: ZorvikUpdaterArg; run: Run }) => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const timer = setTimeout(() => dispatch(detectUpdate(arg)).catch(dispatchCatchError), TIME_TO_READ);
    return () => clearTimeout(timer);
  }, [dispatch, arg]);
  return (
    <TrollingMotorGuideScreen
      title={t('check_software_version_for_model', { model: arg.model })}
      detailInfo={t('one_moment')}
      secondaryButton={{ text: t('cancel'), onPress: run(resetAndGoBack()) }}
    >
      <PaperActivityIndicator size="large" />
    </TrollingMotorGuideScreen>
  );
};

interface Step {
  title?: string;
  detail: string;
  /** Of the unit's card. */
  highlight: string;
  isBusy?: boolean;
  primary?: { text: string; onPress: () => void };
  secondary: { text: string; onPress: () => void };
}

/** The unit, and how far it is. */
const UnitStep = ({ arg, step, debugInfo }: { arg: ZorvikUpdaterArg; step: Step; debugInfo: string }) => (
  <TrollingMotorGuideScreen
    title={step.title ?? t('software_update_available')}
    detailInfo={step.detail}
    primaryButton={step.primary}
    secondaryButton={step.secondary}
  >
    <View style={styles.card}>
      <PaperText style={styles.heading}>{t('scanned_device')}</PaperText>
      <PaperText>{t('model_sn_version', { ...arg })}</PaperText>
      <PaperText style={styles.heading}>{step.highlight}</PaperText>
      {step.isBusy ? <PaperActivityIndicator size="large" /> : null}
      {debugInfo ? <PaperText>{debugInfo}</PaperText> : null}
    </View>
  </TrollingMotorGuideScreen>
);

const goBack = () => ({ text: t('cancel'), onPress: navigationUtils.goBack });

/** What a step with the unit's card says and offers. Nothing for one that has no card. */
const stepOf = (
  { state, updatePercentage }: ReturnType<typeof getZorvikABUpdater>,
  arg: ZorvikUpdaterArg,
  info: UpdateVersionInfo,
  downloaded: number | undefined,
  run: Run,
): Step | undefined => {
  const { newVersion: version } = info;
  switch (state) {
    case UpdateState.READY_TO_DOWNLOAD:
      return shouldUpdate(arg.version, version)
        ? {
            detail: t('found_a_newer_version_chartplotter'),
            highlight: t('latest_software_version', { version }),
            primary: { text: t('update'), onPress: run(downloadUpdate()) },
            secondary: goBack(),
          }
        : {
            title: t('software_is_up_to_date'),
            detail: t('on_the_latest_software_version'),
            highlight: t('version_is_the_latest_version', { version }),
            secondary: { text: t('close'), onPress: run(leaveToUnit()) },
          };
    case UpdateState.DOWNLOADING:
      return {
        detail: t('downloading_the_software_update'),
        highlight: t('downloading_current_mb_of_total_mb', share(info, downloaded)),
        isBusy: true,
        secondary: { text: t('cancel'), onPress: run(downloadCancel()) },
      };
    case UpdateState.READY_TO_UPDATE:
      return {
        detail: t('the_update_downloaded'),
        highlight: t('update_downloaded_total_mb', share(info)),
        primary: { text: t('start_update'), onPress: run(findAndUpdate()) },
        secondary: goBack(),
      };
    case UpdateState.UPDATING:
      return {
        detail: t('transferring_the_software_update'),
        highlight: t('transferring_current_mb_of_total_mb', share(info, updatePercentage)),
        isBusy: true,
        secondary: { text: t('cancel'), onPress: () => store().dispatch(cancelOffer()) },
      };
    case UpdateState.UPDATE_FINISH: {
      const leave = { text: t('leave_mobile_process'), onPress: run(leaveToUnit()) };
      const ask = () =>
        dialogWithMessage(t('transfer_complete'), t('leave_mobile_process_detail'), [
          { text: t('close') },
          leave,
        ]);
      return {
        detail: t('transfer_complete'),
        highlight: t('transfer_complete'),
        secondary: { text: t('close'), onPress: ask },
      };
    }
    default:
      return undefined;
  }
};

/** The update of a newer chartplotter, in whatever state it has reached. */
const ZorvikUpdaterScreen = () => {
  const dispatch = useAppDispatch();
  const updater = useSelector(getZorvikABUpdater);
  const { state, initArg: arg, versionInfo: info, error, downloadTaskId = '', debugInfo } = updater;
  const downloaded = useSelector((root: RootState) => getDownloaderTaskPercentage(root, downloadTaskId));
  const network = useSelector((root: RootState) => networkOf(root, arg?.serialNumber), shallowEqual);
  const run: Run = (thunk) => () => void dispatch(thunk).catch(dispatchCatchError);
  const reset = run(resetAndGoBack());
  const unknown = (what: string) =>
    t('zorvik_update_unknown_error', {
      error: `when state is ${getUpdateStateString(state)}, the ${what} (false) is empty`,
    });

  if (!arg) {
    return <Failure text={unknown('initArg')} onRetry={reset} />;
  }
  if (state === UpdateState.READY_TO_DETECT) {
    return <Detecting arg={arg} run={run} />;
  }
  if (state === UpdateState.UPDATE_DETECTED_ERROR) {
    const text = t('check_software_version_error', { error: error?.message });
    return <Failure text={text} onRetry={() => dispatch(zorvikUpdaterSetInitArg({ ...arg }))} />;
  }
  if (!info) {
    return <Failure text={unknown('versionInfo')} onRetry={reset} />;
  }
  const step = stepOf(updater, arg, info, downloaded, run);
  if (step) {
    return <UnitStep arg={arg} step={step} debugInfo={debugInfo} />;
  }
  const { ssid = '', passphrase = '' } = network ?? {};
  switch (state) {
    case UpdateState.DOWNLOAD_ERROR:
      return (
        <Failure
          text={t('zorvik_update_download_error', { error: error?.message })}
          onRetry={run(downloadUpdate())}
        />
      );
    case UpdateState.UPDATE_ERROR:
      return (
        <Failure
          text={`${t('zorvik_update_transfer_error', { error: error?.message })}${debugInfo && `\nDebugInfo:${debugInfo}`}`}
          onRetry={run(offerUpdate())}
        />
      );
    case UpdateState.DETECT_DEVICE_ON_CURRENT_NETWORK:
      return <BusyStep title={t('scanning_for_devices', { ssid })} detailInfo={t('one_moment')} />;
    case UpdateState.CONNECT_HOTSPOT:
      return <BusyStep title={t('connecting_to', { name: ssid })} detailInfo={t('one_moment')} />;
    case UpdateState.CONNECT_HOTSPOT_ERROR:
      return (
        <TrollingMotorGuideScreen
          title={t('connecting_to', { name: ssid })}
          detailInfo={t('cant_connect_to_wifi', { ssid })}
          primaryButton={{
            text: t('connect_manually'),
            onPress: () => dispatch(zorvikUpdaterManuallyConnectingHotSpot()),
          }}
          secondaryButton={{ text: t('retry'), onPress: run(findAndUpdate()) }}
        />
      );
    case UpdateState.MANUALLY_CONNECT_HOTSPOT:
      return (
        <ManualWifiConnectionPrimerScreen
          name={arg.model}
          ssid={ssid}
          passphrase={passphrase}
          onVerifyConnectSuccess={() => isUnitHere(arg.serialNumber, store().getState())}
          onContinue={run(offerUpdate())}
        />
      );
    default:
      return (
        <Failure
          text={t('zorvik_update_unknown_state', { state: getUpdateStateString(state) })}
          onRetry={reset}
        />
      );
  }
};
export default ZorvikUpdaterScreen;

const styles = StyleSheet.create({
  card: { alignSelf: 'stretch', gap: 12 },
  heading: { fontSize: 16, fontWeight: '500' },
});
