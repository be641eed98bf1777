import { type DetectedMfd, detectedUnitIn } from '../../device/detectedUnit';
import { deviceIn, requestDeviceDetailsCommand } from '../../link/unitQueries';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { getIp, prefixOf } from '../wifiManager';

/** Milliseconds that a unit has to answer. Most addresses have none. */
export const ANSWER_TIME = 1000;
const ADDRESSES = 255;
/** Connections at a time. */
const BATCH = 51;

/** What a unit at that address tells of itself; nothing if there is none. */
export const askDetails = async (address: string): Promise<Record<string, unknown> | undefined> => {
  try {
    return deviceIn(
      JSON.parse(await sendWebsocketCommandToMfd(address, requestDeviceDetailsCommand, ANSWER_TIME)),
    );
  } catch {
    return undefined;
  }
};

type Probe = (address: string) => Promise<DetectedMfd | undefined>;

export const fetchDeviceByIP: Probe = async (address) => {
  const details = await askDetails(address);
  return details && detectedUnitIn({ ...details, IP: address });
};

/** Gets what one batch has found, or an error, and answers whether to go on. */
type OnBatch = (units: DetectedMfd[], error?: unknown) => boolean | Promise<boolean>;

/** Asks at every address of a network whether a unit is there, the phone's own included. */
export const discoverDevicesBySubnetScan = async (
  prefix: string,
  onBatch: OnBatch,
  batchSize = BATCH,
  probe = fetchDeviceByIP,
) => {
  const tell = async (units: DetectedMfd[], error?: unknown) => onBatch(units, error);
  for (let first = 1; first <= ADDRESSES; first += batchSize) {
    const length = Math.min(batchSize, ADDRESSES + 1 - first);
    const addresses = Array.from({ length }, (_, index) => `${prefixOf(prefix)}${first + index}`);
    const found = await Promise.all(addresses.map(probe));
    const goesOn = tell(found.filter((unit) => unit !== undefined));
    if (!(await goesOn.catch((error: unknown) => tell([], error)))) {
      return;
    }
  }
  await tell([], new Error('No devices found'));
};

/** Without a Wi-Fi there is nobody to ask. */
const sweepOwnNetwork = async (onBatch: OnBatch) => {
  const address = await getIp();
  if (address) await discoverDevicesBySubnetScan(address, onBatch);
};

/** The first result that a unit gives, as they are found. */
export const findMfdOnActiveNetworkByScanSubnet = async <Result>(
  match: (unit: DetectedMfd) => Promise<Result | undefined> | Result | undefined,
): Promise<Result | undefined> => {
  let result: Result | undefined;
  await sweepOwnNetwork(async (units) => {
    const results = await Promise.all(units.map(match));
    result = results.find((found) => found !== undefined);
    return result === undefined;
  });
  return result;
};

/** The units of the first batch that has any. */
export const enumerateMfdsOnActiveNetworkBySubnetScan = async (): Promise<DetectedMfd[]> => {
  let found: DetectedMfd[] = [];
  await sweepOwnNetwork((units) => {
    found = units;
    return units.length === 0;
  });
  return found;
};
