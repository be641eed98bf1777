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

/** `DeviceType` of a unit. */
export const MulticastDiscoveryDeviceTypes = { MFD: 'MFD', LORVEX: 'CPU' } as const;
/** `Brand` of a unit. The last one makes engines. */
export const MFDBrands = {
  Brivel: 'Brivel',
  Caldrin: 'Caldrin',
  Dovrak: 'Dovrak',
  Pashar: 'Pashar',
} as const;
