import { type DetectedMfd, MulticastDiscoveryDeviceTypes } from '../../../src/devices/device/detectedUnit';
import type { BoatNetwork } from '../network/boatNetwork';
import type { Announcement, Unit } from '../network/unit';
import type { Commands } from './commandPort';
import type { Identity, Make } from './make';

/** A unit that announces itself, and that phones command over a websocket. */
export interface CommandedUnit extends Make {
  kind: keyof typeof MulticastDiscoveryDeviceTypes;
  /** An empty code is none. */
  details: Identity & { deviceCode: string };
}

const isCommanded = (unit: Unit): unit is Unit & CommandedUnit => 'kind' in unit;

/** Where the network has it now. */
const addressIn = (boat: BoatNetwork, { id, address }: CommandedUnit) =>
  boat.units.find((unit) => unit.id === id)?.address ?? address;

const describe = (boat: BoatNetwork, unit: CommandedUnit): DetectedMfd => {
  const { kind, model, brand, details } = unit;
  return {
    DeviceType: MulticastDiscoveryDeviceTypes[kind],
    SerialNumber: details.serialNumber,
    IP: addressIn(boat, unit),
    Name: details.name,
    Model: model,
    Brand: brand,
    AppVersion: details.version,
    Language: details.language,
  };
};

export const announcementOf = (boat: BoatNetwork, unit: CommandedUnit): Announcement => ({
  group: '239.2.1.1',
  port: 2052,
  every: 1000,
  // In UTF-8, each byte of which goes out as a character.
  text: () => Buffer.from(JSON.stringify(describe(boat, unit))).toString('latin1'),
});

/** The chartplotters that it knows on its network, and itself. */
const known = (boat: BoatNetwork, unit: CommandedUnit) =>
  boat
    .unitsOn(boat.wifiOf(unit)?.name)
    .filter(isCommanded)
    .filter(({ id, kind }) => id === unit.id || kind === 'MFD')
    .map(({ id, address, model, brand, details }) => ({
      Serial: details.serialNumber,
      Name: details.name,
      Model: model,
      Brand: brand,
      CanId: Number(address.split('.').at(-1)),
      Creator: id === unit.id,
    }));

/** The Wi-Fi that it is on now, and its own. */
const interfaces = (boat: BoatNetwork, unit: CommandedUnit) =>
  Object.entries({ Primary: boat.wifiOf(unit), Internal: unit.hotspot }).flatMap(([ID, wifi]) =>
    wifi ? [{ ID, SSID: wifi.name, Passphrase: wifi.passphrase }] : [],
  );

/** What each of them answers, whoever asks. */
export const queries = (boat: BoatNetwork, unit: CommandedUnit): Commands => ({
  DeviceReq: () => ({ Device: describe(boat, unit) }),
  DeviceListReq: () => ({ DeviceList: { MFDs: known(boat, unit), Wifi: interfaces(boat, unit) } }),
  RegistrationReq: () => {
    const { deviceCode } = unit.details;
    return deviceCode ? { Registration: { deviceNumber: deviceCode } } : null;
  },
});
