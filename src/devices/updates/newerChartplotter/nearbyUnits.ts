import { platform } from '@/platform';
import type { NearbyService, OfferedService, ServiceType } from '@/platform/nearbyServices/nearbyServices';
import { isSameSerialNumber, nameOfUnit } from '../../device/detectedUnit';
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
  type: ServiceType,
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
    stop = platform().nearbyServices.browse(type, {
      onFound: () => {},
      onResolved: (service) => {
        if (service.addresses.length > 0 && isWanted(service)) end(service);
      },
      onRemoved: () => {},
      onError: () => {},
    });
  }).catch(() => undefined);

const TIME_TO_ANSWER = 2000;

/** A unit tells its serial number beside its service, or at least in the name of that. */
const findBy = (type: ServiceType, serialNumber: string) => {
  const number = nameOfUnit(serialNumber);
  const isUnit = ({ name, txt }: NearbyService) =>
    txt.serialno ? isSameSerialNumber(txt.serialno, serialNumber) : number !== '' && name.includes(number);
  return DetectMavrinOnCurrentNetwork(type, isUnit, TIME_TO_ANSWER);
};

/** Where a unit is on the phone's network, and how it writes its own number. It goes by no other. */
export const findUnit = async (serialNumber: string) => {
  // One that waits for new software offers another service.
  const unit =
    (await findBy('zorvikdevice', serialNumber)) ?? (await findBy('zorvikabupdater', serialNumber));
  const told = unit?.txt.serialno;
  return (
    unit && {
      addresses: unit.addresses,
      serialNumber: told && isSameSerialNumber(told, serialNumber) ? told : serialNumber,
    }
  );
};

export const verifyMavrinDeviceExistOnCurrentNetwork = async ({
  serialNumber,
}: Pick<ZorvikUpdaterArg, 'serialNumber'>) => (await findBy('zorvikdevice', serialNumber)) !== undefined;
