import { crc16 } from './crc16';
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

/** A sailing processor's device code. Without a product code it still tells which unit it is. */
export const assembleDeviceCode = (serialNumber: string, productCode = '') => {
  const code = `${serialNumber}${productCode}`;
  return `${code}${crc16(new TextEncoder().encode(code))}`;
};

/** Such a code begins with the serial number, by which everybody knows the unit. */
export const serialNumberIn = (deviceCode: string) => deviceCode.slice(0, 9);
