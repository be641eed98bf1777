import { dialog, dialogWithMessage } from '@/core/dialogs/dialog';
import { errorMessageOf } from '@/core/errorMessage';
import { devWarn } from '@/core/liveLog/developmentLog';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { openWifiSettings } from '@/core/systemLinks/systemLinks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import { getSSID } from '../network/joinWifi';
import { getDataFromAddresses, translateServiceToRovaneAddress } from './hubs';
import { SardelService } from './SardelService';
import {
  beginScanForRovaneDevices,
  type FoundRovaneDevice,
  getError,
  reset,
  setError,
  setRovaneScanResult,
  stopScanForRovaneDevices,
} from './scanState';
import {
  type ConnectedRovaneDevice,
  removeConnectedRovaneDevices,
  setConnectedRovaneDevices,
  setConnectionStatus,
} from './watchState';
import { ZeroConfService } from './ZeroConfService';

const NOBODY = 'Scan found no Rovane devices';

/** Whether a watch is paired, with the application on it. */
const isConnectedToWatch = async () => {
  const { watchLink } = platform();
  return (await watchLink.ask('paired')) && (await watchLink.ask('installed'));
};

const getConnectedAppleWatch = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(setConnectionStatus(await isConnectedToWatch()));
};

/** For whoever shows what the watch can do. Without an answer that stays as it was. */
export const findWatch = (): AppThunk => (dispatch) => {
  dispatch(getConnectedAppleWatch()).catch(dispatchCatchError);
};

/** Tells the user why the watch didn't get what was meant for it, and fails with that. */
const withWatch = async <Result>(work: (service: SardelService) => Promise<Result>) => {
  const service = new SardelService();
  try {
    await service.start();
    if (!service.isReadyToCommunicate) {
      throw new Error(t('no_watch_paired'));
    }
    return await work(service);
  } catch (error) {
    dialogWithMessage(t('watch_app_error'), t('watch_app_error_info', { message: errorMessageOf(error) }));
    throw error;
  } finally {
    service.stop();
  }
};

/** One after another: what the watch was told last is what the phone remembers. */
const turns = perRun(() => createTurns());

export const disconnectRovaneDevicesFromAppleWatch = (): AppThunk<Promise<void>> => (dispatch) =>
  turns()(async () => {
    await withWatch((service) => service.updateRovaneAddressList([]));
    dispatch(removeConnectedRovaneDevices());
  });

/** The hubs on the phone's Wi-Fi. */
const scanNetworkForRovaneDevices = async (): Promise<FoundRovaneDevice[]> => {
  try {
    const { services, unresolvedServiceNames } = await new ZeroConfService().scanService();
    if (unresolvedServiceNames.length > 0) {
      devWarn(`[${unresolvedServiceNames}] can not resolve`);
    }
    const addresses = await translateServiceToRovaneAddress(services);
    return addresses.map(({ name, port, ip }) => ({ name, port, ipAddress: ip }));
  } catch {
    return [];
  }
};

/** Hands the watch those that answer. With none it keeps what it has. */
const connectWatchToRovaneDevices = async (
  found: readonly FoundRovaneDevice[],
): Promise<ConnectedRovaneDevice[]> => {
  const hubs = await withWatch(async (service) => {
    const answered = await getDataFromAddresses(
      found.map(({ name, port, ipAddress }) => ({ name, port, ip: ipAddress })),
    );
    if (answered.length > 0) await service.updateRovaneAddressList(answered);
    return answered;
  });
  if (hubs.length === 0) {
    throw new Error(NOBODY);
  }
  return hubs.map(({ address: { name, ip, port }, device }) => ({
    name,
    ipAddress: ip,
    port,
    serial_number: device.values.serial_number,
  }));
};

/** The Wi-Fi that the phone is on; an empty text without one. Phones tell its name only to whom they tell their place. */
export const findNetwork = async () => {
  const name = await getSSID();
  if (name === undefined) {
    const address = await platform()
      .wifi.address()
      .catch(() => undefined);
    return address ? 'Wi-Fi' : '';
  }
  return /unknown/i.test(name) ? '' : name;
};

export const askForWifi = () =>
  dialog(t('switch_to_wifi_with_rovane'), [
    { text: t('open_wifi_settings'), onPress: openWifiSettings },
    { text: t('cancel'), style: 'cancel' },
  ]);

/** Looks for the hubs on this Wi-Fi, and hands them to the watch. Tells whether it has them. */
export const linkWatch =
  (network: string): AppThunk<Promise<boolean>> =>
  (dispatch) =>
    turns()(async () => {
      dispatch(reset());
      dispatch(beginScanForRovaneDevices());
      try {
        const found = await scanNetworkForRovaneDevices();
        if (found.length === 0) {
          throw new Error(NOBODY);
        }
        dispatch(setRovaneScanResult(found));
        dispatch(setConnectedRovaneDevices(await connectWatchToRovaneDevices(found), network));
        return true;
      } catch (error) {
        dispatch(setError(errorMessageOf(error)));
        return false;
      } finally {
        dispatch(stopScanForRovaneDevices());
      }
    });

/** The same without the screens that lead through it. */
export const connectWatch = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const network = await findNetwork();
  if (!network) {
    askForWifi();
    return;
  }
  const isLinked = await dispatch(linkWatch(network));
  // What was wrong with the watch has been told already.
  if (!isLinked && getError(getState()) === NOBODY) {
    dialogWithMessage(
      t('failed_to_find_rovane_device', { network_name: network }),
      t('failed_to_find_rovane_device_info'),
    );
  }
};
