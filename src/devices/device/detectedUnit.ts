import { isRecord } from '@/platform/isRecord';

/** A unit that answers on the network, as it tells of itself. */
export interface DetectedMfd {
  /** Its network address. */
  IP: string;
  Name: string;
  SerialNumber: number | string;
  /** Nothing for a unit of the newer platform, which was found by its service. */
  DeviceType?: string;
  Model?: string;
  Brand?: string;
  AppVersion?: string;
  /** Of the newer platform, in place of the other. */
  VersionName?: string;
  Language?: string;
  /** Its device code, where that was asked for. */
  deviceNumber?: string;
}

/** Anybody can announce a unit. Nobody calls one by more characters. */
const LONGEST_NAME = 200;
export const isUnitText = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= LONGEST_NAME;

const isDetectedMfd = (unit: Record<string, unknown>): unit is Record<string, unknown> & DetectedMfd =>
  (typeof unit.SerialNumber === 'number' || (isUnitText(unit.SerialNumber) && unit.SerialNumber !== '')) &&
  [unit.IP, unit.Name].every(isUnitText) &&
  [unit.DeviceType, unit.Model, unit.Brand, unit.AppVersion, unit.Language].every(
    (text) => isUnitText(text) || text === undefined,
  );

/** The unit that tells of itself. One without a number is none: all those would be the same. */
export const detectedUnitIn = (told: unknown): DetectedMfd | undefined => {
  const { Name, ...details } = isRecord(told) ? told : {};
  const unit = { ...details, Name: isUnitText(Name) ? Name : '' };
  return isDetectedMfd(unit) ? unit : undefined;
};

/** Some write it with leading zeros, and not everywhere. It may have more digits than a number holds. */
const withoutZeros = (serialNumber: number | string = '') => String(serialNumber).replace(/^0+(?=.)/, '');

/** The one rule for which unit is meant. No number is the same as none. */
export const isSameSerialNumber = (one?: number | string, other?: number | string) =>
  withoutZeros(one) !== '' && withoutZeros(one) === withoutZeros(other);

/** Both are known, and differ. Who tells none may be anybody. */
export const isOtherSerialNumber = (one?: number | string, other?: number | string) =>
  withoutZeros(one) !== '' && withoutZeros(other) !== '' && !isSameSerialNumber(one, other);

/** One name for a unit, however its number is written. A file may have it, too. */
export const nameOfUnit = (serialNumber: number | string) => withoutZeros(serialNumber).replace(/\W/g, '');

/** The name under which a record keeps what is of a unit. It may have been written otherwise then. */
export const keyOfUnit = (kept: Readonly<Record<string, unknown>>, serialNumber: string) =>
  Object.keys(kept).find((name) => isSameSerialNumber(name, serialNumber)) ?? serialNumber;

/** `DeviceType` of a unit. */
export const MulticastDiscoveryDeviceTypes = { MFD: 'MFD', LORVEX: 'CPU' } as const;
/** `Brand` of a unit. The last one makes engines. */
export const MFDBrands = {
  Brivel: 'Brivel',
  Caldrin: 'Caldrin',
  Dovrak: 'Dovrak',
  Pashar: 'Pashar',
} as const;
