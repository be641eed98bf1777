import { NATIVE_URLS } from '@/core/config';
import { decodeDeviceCode } from '../../device/deviceCode';
import { ofKind } from '../../device/kinds';
import type { RegisteredDevice } from '../../device/registeredDevice';
import {
  DEVICE_MFD_PROPERTY_TYPE,
  DEVICE_TYPE_APPLE_WATCH,
  DEVICE_TYPE_LORVEX,
  DEVICE_TYPE_MFD,
  DEVICE_TYPE_PELLAR,
  DEVICE_TYPE_QUESSA,
  type DeviceKind,
} from '../../device/vocabulary';

/** The kinds of document, by the keys of their titles. */
export const DocumentType = {
  UserManuals: 'devices_documentation_user_manuals',
  Installation: 'devices_documentation_installation',
  QuickGuide: 'devices_documentation_quick_guide',
} as const;
export type DocumentKind = (typeof DocumentType)[keyof typeof DocumentType];

type Documents = Partial<Record<DocumentKind, string>>;

const { UserManuals, Installation, QuickGuide } = DocumentType;

/** The brands' software servers. */
const server = (brand: string) => `ftp://software.${brand}.example.com/manuals`;

/** A series of chartplotters shares its documents: the numbers of its models, then which documents there are. */
const SERIES: readonly [brand: string, series: string, models: readonly number[], kinds: DocumentKind[]][] = [
  ['brivel', 'helm', [3, 4, 5, 6, 7], [UserManuals, Installation, QuickGuide]],
  ['brivel', 'skiff', [11, 12, 13], [UserManuals, QuickGuide]],
  ['caldrin', 'reef', [21, 22, 23, 24, 25, 26], [UserManuals, Installation, QuickGuide]],
  ['caldrin', 'bay', [30, 31, 32, 33], [UserManuals, Installation]],
  ['dovrak', 'strait', [42, 43, 44, 45, 46, 47, 48], [UserManuals, Installation, QuickGuide]],
  ['dovrak', 'sound', [60, 61, 62], [UserManuals, Installation]],
  ['dovrak', 'pilot', [70, 71], [QuickGuide]],
];

const FILES: Record<DocumentKind, string> = { [UserManuals]: 'UM', [Installation]: 'IM', [QuickGuide]: 'QG' };

const OF_CHARTPLOTTERS = new Map<number, Documents>(
  SERIES.flatMap(([brand, series, models, kinds]) => {
    const documents = Object.fromEntries(
      kinds.map((kind) => [kind, `${server(brand)}/${series}/${series.toUpperCase()}_${FILES[kind]}_EN.pdf`]),
    );
    return models.map((model): [number, Documents] => [model, documents]);
  }),
);

const DOCUMENTS: Record<DeviceKind, (modelId?: number) => Documents | undefined> = {
  [DEVICE_TYPE_MFD]: (modelId = -1) => OF_CHARTPLOTTERS.get(modelId),
  [DEVICE_TYPE_LORVEX]: () => ({ [QuickGuide]: `${server('dovrak')}/processor/PROCESSOR_QG_EN.pdf` }),
  [DEVICE_TYPE_PELLAR]: () => ({ [Installation]: `${NATIVE_URLS.BRIVEL_START}/files/PELLAR_IM_EN.pdf` }),
  [DEVICE_TYPE_QUESSA]: () => undefined,
  [DEVICE_TYPE_APPLE_WATCH]: () => undefined,
};

/** All three kinds in the order in which they are shown, each with its address where there is one. */
export const getDeviceDocumentsByTypeAndModelId = (
  deviceTypeId: string,
  modelId?: number,
): [kind: DocumentKind, link: string | undefined][] => {
  const documents = ofKind(DOCUMENTS, deviceTypeId)?.(modelId);
  return Object.values(DocumentType).map((kind) => [kind, documents?.[kind]]);
};

/** Of a chartplotter the code tells which model it is. */
export const modelIdOf = ({ properties: { type, deviceId = '' } }: RegisteredDevice) =>
  type === DEVICE_MFD_PROPERTY_TYPE ? decodeDeviceCode(deviceId)?.modelId : undefined;

export const documentsOfDevice = (device: RegisteredDevice) =>
  getDeviceDocumentsByTypeAndModelId(device.device_type_id, modelIdOf(device));

export const getFileName = (link: string) => link.slice(link.lastIndexOf('/') + 1);
