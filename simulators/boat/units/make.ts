import { MfdModelId } from '../../../src/devices/device/models';
import type { WifiAccess } from '../../../src/platform/wifi/wifi';

/** What a unit says of itself. Its owner changes some of it in the menus, and an update the version. */
export type Identity = {
  name: string;
  version: string;
  language: string;
  serialNumber: number | string;
};

/** A unit as its maker has sold it and its owner has set it up. */
export interface Make {
  id: string;
  address: string;
  model: string;
  brand: string;
  hotspot: WifiAccess;
  details: Identity;
}

/** The device code of a chartplotter: the numbers of its brand, its model and itself. */
export const chartplotterCode = (model: string, { serialNumber }: Identity) => {
  const bytes = Buffer.alloc(7);
  bytes.writeUInt8(1);
  bytes.writeUInt16LE(MfdModelId.indexOf(model.replace(' ', '')), 1);
  bytes.writeUInt32LE(Number(serialNumber), 3);
  return bytes.toString('base64');
};
