import { isRecord } from '@/platform/isRecord';
import { type DetectedMfd, detectedUnitIn } from '../device/detectedUnit';
import {
  deviceIn,
  requestDeviceDetailsCommand,
  requestDeviceListCommand,
  requestRegistrationStatusCommand,
} from '../link/unitQueries';
import { sendCommandAcrossWebsocket, type UnitCommand, withWebsocket } from '../link/unitSocket';

/** Milliseconds that a unit has for each answer. */
const PATIENCE = 1000;
/** A unit that has never been registered may have no code yet. */
export const NO_DEVICE_CODE = 'no-device-code';

/** What a unit tells of itself to whoever wants to register it. */
export interface UnitIdentity extends DetectedMfd {
  deviceNumber: string;
  /** The network that it is on, or its own. */
  Wifi?: { SSID?: string; Passphrase?: string };
}

const wifiIn = (reply: unknown): UnitIdentity['Wifi'] => {
  const list = isRecord(reply) && isRecord(reply.DeviceList) ? reply.DeviceList.Wifi : [];
  const interfaces = Array.isArray(list) ? list.filter(isRecord) : [];
  const wifi = ['Primary', 'Internal'].map((id) => interfaces.find(({ ID }) => ID === id)).find(Boolean);
  const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
  return wifi && { SSID: textOf(wifi.SSID), Passphrase: textOf(wifi.Passphrase) };
};

const codeIn = (reply: unknown) => {
  if (reply === null) {
    return NO_DEVICE_CODE;
  }
  const code = isRecord(reply) && isRecord(reply.Registration) && reply.Registration.deviceNumber;
  if (typeof code !== 'string' || !code) {
    throw new Error('The unit has told no device code');
  }
  return code;
};

export const registerMfd = (address: string) =>
  withWebsocket(address, async (socket): Promise<UnitIdentity> => {
    const ask = async (command: UnitCommand): Promise<unknown> =>
      JSON.parse(await sendCommandAcrossWebsocket(command, socket, true, PATIENCE));
    const unit = detectedUnitIn({ ...deviceIn(await ask(requestDeviceDetailsCommand)), IP: address });
    if (!unit) {
      throw new Error('The unit has told nothing of itself');
    }
    const deviceNumber = codeIn(await ask(requestRegistrationStatusCommand));
    const Wifi = await ask(requestDeviceListCommand).then(wifiIn, () => undefined);
    return { ...unit, deviceNumber, Wifi };
  });
