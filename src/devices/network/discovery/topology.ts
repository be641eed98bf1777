import { delay } from '@/measures/time';
import { isRecord } from '@/platform/isRecord';
import {
  type DetectedMfd,
  detectedUnitIn,
  isSameSerialNumber,
  MulticastDiscoveryDeviceTypes,
} from '../../device/detectedUnit';
import { requestDeviceListCommand } from '../../link/unitQueries';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { getSubNetFromCurrentWifi } from '../wifiManager';
import { enumerateDevicesOnActiveNetwork } from './announcements';
import { ANSWER_TIME, askDetails, discoverDevicesBySubnetScan } from './sweep';

/** A chartplotter, as it or another one knows it on the boat's own network. */
export interface TopologyEntry {
  Serial?: number | string;
  Name?: string;
  Model?: string;
  Brand?: string;
  CanId?: number;
  /** It tells of itself. */
  Creator: boolean;
  /** Of those that the phone reaches. */
  IP?: string;
}

const isEntry = (told: unknown): told is TopologyEntry => isRecord(told) && typeof told.Creator === 'boolean';

/** Whom a chartplotter knows, and then itself. Nobody, if it stays silent. */
const fetchNetworkTopologyFromMFD = async (address: string): Promise<TopologyEntry[]> => {
  const text = await Promise.race([
    // Its own limit closes the connection.
    sendWebsocketCommandToMfd(address, requestDeviceListCommand, 2 * ANSWER_TIME),
    delay(ANSWER_TIME),
  ]);
  if (text === undefined) {
    return [];
  }
  const reply: unknown = JSON.parse(text);
  const list = isRecord(reply) && isRecord(reply.DeviceList) ? reply.DeviceList.MFDs : [];
  const entries = Array.isArray(list) ? list.filter(isEntry) : [];
  const own = entries.find(({ Creator }) => Creator);
  if (!own) {
    throw new Error(`DeviceList do not include host device: ${text}`);
  }
  return [...entries.filter(({ Creator }) => !Creator), { ...own, IP: address }];
};

/** Milliseconds. */
const LISTENING = 3000;

/** Listens until a chartplotter is heard. */
const hearChartplotters = async (signal: AbortSignal) => {
  let heard: DetectedMfd[] = [];
  while (heard.length === 0 && !signal.aborted) {
    // Whoever can't listen at all ends at once.
    const [units] = await Promise.all([enumerateDevicesOnActiveNetwork(LISTENING), delay(LISTENING)]);
    heard = units.filter(({ DeviceType }) => DeviceType === MulticastDiscoveryDeviceTypes.MFD);
  }
  return heard;
};

/** A unit may know a better address of its own. */
const probe = async (address: string) => detectedUnitIn({ IP: address, ...(await askDetails(address)) });

const askEverybody = async (network: string, signal: AbortSignal) => {
  const found: DetectedMfd[] = [];
  const keep = (units: DetectedMfd[]) => {
    found.push(...units.filter(({ DeviceType }) => DeviceType !== MulticastDiscoveryDeviceTypes.LORVEX));
    return !signal.aborted;
  };
  await discoverDevicesBySubnetScan(network, keep, undefined, probe);
  return found;
};

/** By whichever way is faster. */
const findChartplotters = async () => {
  const network = await getSubNetFromCurrentWifi();
  if (!network) {
    throw new Error('vyxDiscoveryMfdOnActiveNetwork can not got subnet from current net');
  }
  const isFound = new AbortController();
  const found = await Promise.race([
    hearChartplotters(isFound.signal),
    askEverybody(network, isFound.signal),
  ]);
  isFound.abort();
  return found;
};

/** Every chartplotter of the boat once, those included that only the others reach. */
export const scanNetworkTopology = async () => {
  const lists = await Promise.all(
    (await findChartplotters()).map(({ IP }) => fetchNetworkTopologyFromMFD(IP)),
  );
  const units: TopologyEntry[] = [];
  for (const entry of lists.flat()) {
    const known = units.findIndex(({ Serial }) => isSameSerialNumber(Serial, entry.Serial));
    if (known < 0) units.push(entry);
    // Only each itself tells where it is.
    else if (!units[known]?.IP) units[known] = entry;
  }
  return units;
};
