/*
 * Finds one unit on the phone's present network, by its serial number or by its device code. Both
 * ways go through the units that are heard, or else sweep the addresses of the network, and answer
 * undefined if nobody fits. The code takes one more question to each candidate.
 */
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import { type DetectedMfd, isSameSerialNumber } from '../../device/detectedUnit';
import { requestRegistrationStatusCommand } from '../../link/unitQueries';
import { sendWebsocketCommandToMfd } from '../../link/unitSocket';
import { enumerateDevicesOnActiveNetwork } from './announcements';
import { ANSWER_TIME, findMfdOnActiveNetworkByScanSubnet } from './sweep';

/** Listens first. Where units are heard, but not this one, it isn't there. */
export const findMfdBySerialNumberOnActiveNetwork = async (
  serialNumber: number | string,
  milliseconds?: number,
): Promise<DetectedMfd | undefined> => {
  const isSought = ({ SerialNumber }: DetectedMfd) => isSameSerialNumber(SerialNumber, serialNumber);
  const heard = await enumerateDevicesOnActiveNetwork(milliseconds);
  // Only on Android does hearing nobody lead to the sweep; elsewhere the empty list gives
  // undefined.
  return heard.length > 0 || platform().device.os !== 'android'
    ? heard.find(isSought)
    : findMfdOnActiveNetworkByScanSubnet((unit) => (isSought(unit) ? unit : undefined));
};

/** The unit with its device code, which it tells only who asks. */
const askDeviceCode = async (unit: DetectedMfd): Promise<DetectedMfd | undefined> => {
  try {
    const reply: unknown = JSON.parse(
      await sendWebsocketCommandToMfd(unit.IP, requestRegistrationStatusCommand, ANSWER_TIME),
    );
    const registration = isRecord(reply) && isRecord(reply.Registration) ? reply.Registration : {};
    // As text, because the code sought is text and the comparison is strict: 4711 becomes '4711'.
    return { ...unit, deviceNumber: String(registration.deviceNumber) };
  } catch {
    // Silence or an unreadable reply counts as no match, so that one unit can't fail the whole
    // search.
    return undefined;
  }
};

export const findMfdByDeviceCodeOnActiveNetwork = async (
  deviceCode: string,
  milliseconds?: number,
): Promise<DetectedMfd | undefined> => {
  const match = async (unit: DetectedMfd) => {
    const asked = await askDeviceCode(unit);
    return asked?.deviceNumber === deviceCode ? asked : undefined;
  };
  // What the phone is able to hear decides here, not what it heard: no sweep follows when nobody
  // answers.
  if (!platform().datagrams.hearsGroups) {
    return findMfdOnActiveNetworkByScanSubnet(match);
  }
  const heard = await enumerateDevicesOnActiveNetwork(milliseconds);
  // All are asked at once, but the first in the order of hearing wins, not the quickest.
  return (await Promise.all(heard.map(match))).find((unit) => unit !== undefined);
};
