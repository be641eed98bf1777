import { platform } from '@/platform';
import type { NearbyService, OfferedService } from '@/platform/nearbyServices/nearbyServices';
import { isSameSerialNumber } from '../../device/detectedUnit';
import type { ZorvikUpdaterArg } from './airState';

// Units of the newer platform and the phone find each other by services on their network.

interface Published extends OfferedService {
  withdraw(): Promise<void>;
}

/** Tells a unit which software the phone has for it, or knows of. */
export const startPublisher = async (
  model: string,
  buildNumber: string,
  recipientSerialNumber: string | undefined,
  port: number,
  isBriefcased: boolean,
): Promise<Published> => {
  const service: OfferedService = {
    type: 'zorvikabupdater',
    name: `companion-ota-update-${model}`,
    port,
    txt: {
      Build_number: buildNumber,
      recipient_serial_number: recipientSerialNumber ?? '',
      is_update_briefcased: String(isBriefcased),
    },
  };
  return { ...service, withdraw: await platform().nearbyServices.publish(service) };
};

export const stopPublisher = ({ withdraw }: Published) => withdraw();

/** The first such unit that can be reached. Nothing when none has come in so many milliseconds. */
const DetectMavrinOnCurrentNetwork = (
  isWanted: (service: NearbyService) => boolean,
  longestWait: number,
): Promise<NearbyService | undefined> =>
  new Promise<NearbyService | undefined>((resolve) => {
    let stop = () => {};
    const end = (unit?: NearbyService) => {
      clearTimeout(timer);
      stop();
      resolve(unit);
    };
    const timer = setTimeout(end, longestWait);
    stop = platform().nearbyServices.browse('zorvikdevice', {
      onFound: () => {},
      onResolved: (service) => {
        if (service.addresses.length > 0 && isWanted(service)) end(service);
      },
      onRemoved: () => {},
      onError: () => {},
    });
  }).catch(() => undefined);

const TIME_TO_ANSWER = 2000;

/** Where a unit is on the phone's network. Its service names it, or tells its serial number beside that. */
export const addressesOf = async ({ serialNumber }: Pick<ZorvikUpdaterArg, 'serialNumber'>) => {
  const isUnit = ({ name, txt }: NearbyService) =>
    serialNumber !== '' && (name.includes(serialNumber) || isSameSerialNumber(txt.serialno, serialNumber));
  return (await DetectMavrinOnCurrentNetwork(isUnit, TIME_TO_ANSWER))?.addresses ?? [];
};

export const verifyMavrinDeviceExistOnCurrentNetwork = async (unit: Pick<ZorvikUpdaterArg, 'serialNumber'>) =>
  (await addressesOf(unit)).length > 0;
