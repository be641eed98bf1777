import { DeviceFamily } from './vocabulary';

/** What a chartplotter's code says of it. */
interface DecodedDeviceCode {
  brandId: number;
  modelId: number;
  serialNumber: number;
}

/** The code is Base64, of seven bytes and more. Nothing for a text that is no such code. */
export const decodeDeviceCode = (code: string): DecodedDeviceCode | undefined => {
  const bytes = bytesIn(code);
  if (!bytes || bytes.length < 7) {
    return undefined;
  }
  const view = new DataView(bytes.buffer);
  return {
    brandId: view.getUint8(0),
    modelId: view.getUint16(1, true),
    serialNumber: view.getUint32(3, true),
  };
};

/** Whether a code is of a chartplotter of the operating-system family. */
export const isVyxDeviceCode = (code = '') => decodeDeviceCode(code) !== undefined;

/** Chartplotters of the newer platform write theirs as brand and serial number. The hyphen stands in no Base64. */
const NEWER_CODE = /^([A-Za-z]+)-(\d+)$/;
export const newerDeviceCode = (brand: string, serialNumber: number | string) => `${brand}-${serialNumber}`;

/** Nothing for a text that is no such code. */
export const extractDetailsFromZorvikDeviceCode = (code = '') => {
  const [, brand_name, serial_number] = NEWER_CODE.exec(code) ?? [];
  return brand_name && serial_number
    ? { os_family: DeviceFamily.ZORVIK, brand_name, serial_number }
    : undefined;
};

/** Of a text in Base64, and nothing for another one. */
export const bytesIn = (text: string) => {
  try {
    return Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  } catch {
    return undefined;
  }
};
