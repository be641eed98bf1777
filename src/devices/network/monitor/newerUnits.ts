import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { createTurns } from '@/platform/inTurn';
import type { NearbyService, ServiceType } from '@/platform/nearbyServices/nearbyServices';
import { type DetectedMfd, detectedUnitIn, isSameSerialNumber } from '../../device/detectedUnit';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { isLocal } from '../../link/unitAddress';
import { setScannedZeroconfServices } from '../devicesMonitorState';
import { updatePairedDeviceState } from '../discovery/foundUnits';
import { getSSID } from '../joinWifi';
import { listUnit, unlistNewerUnits } from './presence';

/** Milliseconds. */
const BROWSING = 3000;
const INTERVAL = 10_000;

const browse = (type: ServiceType) =>
  new Promise<NearbyService[]>((resolve) => {
    const services = new Map<string, NearbyService>();
    const stop = platform().nearbyServices.browse(type, {
      onFound: () => {},
      onResolved: (service) => services.set(service.name, service),
      onRemoved: (name) => services.delete(name),
      onError: () => {},
    });
    setTimeout(() => {
      stop();
      resolve([...services.values()]);
    }, BROWSING);
  });

const addressOf = ({ addresses }: NearbyService) => addresses.find(isLocal);

const turns = perRun(() => createTurns());
/** One look after another: a phone that browses for two types gives each of them half the time. */
const findServices = () =>
  turns()(async () => {
    const services = await browse('zorvikdevice');
    // One that waits for new software offers another service.
    return (services.length > 0 ? services : await browse('zorvikabupdater')).filter(addressOf);
  });

const unitOf = (service: NearbyService) => {
  const { model, build_id, brand, serialno } = service.txt;
  return detectedUnitIn({
    IP: addressOf(service),
    Model: model,
    Name: service.name,
    VersionName: build_id,
    Brand: brand,
    SerialNumber: serialno,
  });
};

export const checkZorvikDeviceInNetworkTopology = async ({ serial_number }: RegisteredDevice) =>
  (await findServices()).some(({ txt }) => isSameSerialNumber(txt.serialno, serial_number));

interface Looking {
  timer?: ReturnType<typeof setInterval>;
}
const held = perRun<{ looking?: Looking; dismissed: DetectedMfd['SerialNumber'][] }>(() => ({
  dismissed: [],
}));

/** The user is done with a unit. It goes on offering its service, and isn't listed for that before the next scan. */
export const dismiss = (serialNumber: number | string = '') => held().dismissed.push(serialNumber);

/** What a look has found counts only while somebody still wants to know, and on the Wi-Fi where it began. */
const look =
  (own: Looking): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const network = await getSSID();
    const services = await findServices();
    const isStillThere = (await getSSID()) === network;
    if (held().looking !== own || !isStillThere) {
      return;
    }
    const units = services
      .map(unitOf)
      .filter((unit) => unit !== undefined)
      .filter(({ SerialNumber }) => !held().dismissed.some((gone) => isSameSerialNumber(gone, SerialNumber)));
    dispatch(setScannedZeroconfServices(services));
    dispatch(unlistNewerUnits(units));
    for (const unit of units) {
      dispatch(listUnit(unit));
      // The user's own name for it stays.
      dispatch(updatePairedDeviceState({ ...unit, Name: undefined, AppVersion: unit.VersionName }));
    }
  };

/** Looks for chartplotters of the newer platform, now and from now on. Completes with the first look. */
export const discoverZorvikMFD = (): AppThunk<Promise<void>> => (dispatch) => {
  const looking: Looking = held().looking ?? {};
  Object.assign(held(), { looking, dismissed: [] });
  clearInterval(looking.timer);
  looking.timer = setInterval(() => {
    // With the screen off nobody wants to know, and the night at anchor is long.
    if (platform().appState.isActive()) dispatch(look(looking));
  }, INTERVAL);
  return dispatch(look(looking));
};

export const stopLooking = () => {
  clearInterval(held().looking?.timer);
  held().looking = undefined;
};
