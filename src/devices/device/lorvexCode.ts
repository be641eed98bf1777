import { crc16 } from './crc16';
import { isSameSerialNumber } from './detectedUnit';
import { BOSTREL_MODEL, FYRN_EDGE_MODEL, LORVEX_PRODUCT_CODES } from './models';

export const deviceModelIsFyrnEdge = (model = '') => model.includes(FYRN_EDGE_MODEL);
const deviceModelIsBostrel = (model = '') => model.includes(BOSTREL_MODEL);

export const mapProductIDToSKU = (productId?: number) =>
  productId === undefined ? undefined : LORVEX_PRODUCT_CODES[productId];

export const mapProductModelToSKU = (model?: string) => {
  const [fyrnEdge = '', bostrel = ''] = LORVEX_PRODUCT_CODES;
  if (deviceModelIsFyrnEdge(model)) {
    return fyrnEdge;
  }
  return deviceModelIsBostrel(model) ? bostrel : 'noValueInMapProductModelToSKU';
};

const withChecksum = (code: string) => `${code}${crc16(new TextEncoder().encode(code))}`;

/** A sailing processor's device code. Without a product code it still tells which unit it is. */
export const assembleDeviceCode = (serialNumber: string, productCode = '') =>
  withChecksum(`${serialNumber}${productCode}`);

/** Digits of a serial number. Units that leave out leading zeros have fewer, also in their codes. */
const LONGEST_NUMBER = 9;

/** The serial number with which a code begins, or which stands alone. */
export const serialNumberIn = (deviceCode: string) => {
  const start = deviceCode.slice(0, LONGEST_NUMBER);
  const beforeProduct = /^\d+(?=\D)/.exec(start)?.[0];
  if (beforeProduct || start === deviceCode) {
    return beforeProduct ?? start;
  }
  // Without a product code only the checksum tells where the number ends.
  const lengths = Array.from(start, (_, length) => length);
  return start.slice(
    0,
    lengths.find((length) => withChecksum(start.slice(0, length)) === deviceCode),
  );
};

/** Whether a code, or a serial number, is of the sailing processor that another one names. */
export const isSameProcessor = (code: string, other: string) =>
  isSameSerialNumber(serialNumberIn(code), serialNumberIn(other));
