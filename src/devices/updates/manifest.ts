import { devWarn } from '@/core/liveLog/developmentLog';
import { isRecord } from '@/platform/isRecord';
import { isDeviceTrollingMotor } from '../device/kinds';
import { getDeviceCode, PELLAR_PRODUCT_CODE, TROLLING_PRODUCTS_CODES } from '../device/models';
import type { RegisteredDevice } from '../device/registeredDevice';

/** A file with new software. */
interface UpdateFile {
  /** Its address. */
  File: string;
  /** In bytes. Some entries have it as a text. */
  Size: number | string;
  sha1: string;
}
/** For a chartplotter or sailing processor. */
export interface UnitUpdate extends UpdateFile {
  /** For each device whose model stands in one of them. */
  Models: string[];
  AppVersion: string;
}
export interface MotorUpdate extends UpdateFile {
  ProductCode: number;
  SWVersion: string;
}
export type ManifestEntry = UnitUpdate | MotorUpdate;

/** The newest software that the makers offer. */
export interface ProductsUpdateManifest {
  MFDs: UnitUpdate[];
  N2K: MotorUpdate[];
}

type MaybeMotor = Partial<Pick<MotorUpdate, 'ProductCode'>>;
export const isPellarTrollingMotor = ({ ProductCode }: MaybeMotor) => ProductCode === PELLAR_PRODUCT_CODE;
const isSupportedTrollingMotor = ({ ProductCode }: MaybeMotor) =>
  ProductCode !== undefined && TROLLING_PRODUCTS_CODES.includes(ProductCode);
export const isTrollingUpdate = (entry: ManifestEntry): entry is MotorUpdate =>
  'ProductCode' in entry && isSupportedTrollingMotor(entry);

export const versionOf = (entry: ManifestEntry) =>
  isTrollingUpdate(entry) ? entry.SWVersion : entry.AppVersion;

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
/** Without its sum nobody could tell whether a file is whole, and a device might get a broken one. */
const isFile = (entry: unknown): entry is Record<string, unknown> =>
  isRecord(entry) && isText(entry.File) && isText(entry.sha1);
const isUnitUpdate = (entry: unknown): entry is UnitUpdate =>
  isFile(entry) &&
  isText(entry.AppVersion) &&
  Array.isArray(entry.Models) &&
  entry.Models.every((model) => typeof model === 'string');
const isMotorUpdate = (entry: unknown): entry is MotorUpdate =>
  isFile(entry) && isText(entry.SWVersion) && isSupportedTrollingMotor(entry);

/** What is kept of the makers' list: much in it is for other products. */
export const sliceManifest = ({ MFDs, N2K }: Record<string, unknown>): ProductsUpdateManifest => {
  const units = Array.isArray(MFDs) ? MFDs.filter(isUnitUpdate) : [];
  if (!Array.isArray(N2K)) {
    devWarn('SliceManifest error: ', 'no list of network products');
  }
  return { MFDs: units, N2K: Array.isArray(N2K) ? N2K.filter(isMotorUpdate) : [] };
};

/** A device that doesn't say what it is must not be offered the software of another one. */
export const isForModel = ({ Models }: UnitUpdate, model?: string) =>
  Boolean(model) && Models.some((known) => known.includes(model ?? ''));

/** The newest software for a device. */
export const getUpdateFor = (
  device: RegisteredDevice,
  { MFDs, N2K }: ProductsUpdateManifest,
): ManifestEntry | undefined => {
  const { model } = device.properties;
  if (isDeviceTrollingMotor(device)) {
    const code = getDeviceCode(model);
    return code && N2K.find(({ ProductCode }) => ProductCode === code);
  }
  return MFDs.find((entry) => isForModel(entry, model));
};
