/*
 * Builds the links for the QR codes of three sorts of unit. Each builder picks values from the
 * unit and passes them to `link`, which puts the brand's short identifier in the path and joins
 * the values in the order in which they were written.
 */
import { createHash } from 'node:crypto';
import {
  BRIVEL_BRAND,
  BRIVEL_BRAND_SHORT_IDENTIFIER,
  CALDRIN_BRAND,
  CALDRIN_BRAND_SHORT_IDENTIFIER,
  DOVRAK_BRAND,
  DOVRAK_BRAND_SHORT_IDENTIFIER,
} from '../../../src/devices/device/vocabulary';
import type { WifiAccess } from '../../../src/platform/wifi/wifi';
import type { Identity, Make } from './make';

// What stands in the QR codes that units show or carry. They write every value as it is.

const LETTERS: Record<string, string> = {
  [BRIVEL_BRAND]: BRIVEL_BRAND_SHORT_IDENTIFIER,
  [CALDRIN_BRAND]: CALDRIN_BRAND_SHORT_IDENTIFIER,
  [DOVRAK_BRAND]: DOVRAK_BRAND_SHORT_IDENTIFIER,
};

interface Registered extends Make {
  details: Identity & { deviceCode: string };
}

/**
 * The values { lang: 'en', origin: 'mfd' } end as `lang=en&origin=mfd`.
 */
const link = (brand: string, path: string, values: Record<string, string>) =>
  `https://register.example/${LETTERS[brand]}/${path}?${Object.entries(values)
    .map((pair) => pair.join('='))
    .join('&')}`;

const networkOf = ({ name, passphrase }: WifiAccess, ip: string) => ({ ssid: name, passphrase, ip });

/**
 * The caller chooses the network, since this unit may be on another than its own hotspot; the
 * address is the unit's own either way.
 */
export const chartplotterLink = ({ brand, address, details }: Registered, wifi: WifiAccess) =>
  link(brand, 'mfd/connect', {
    lang: details.language,
    ...networkOf(wifi, address),
    devicecode: details.deviceCode,
    swversion: details.version,
    name: details.name,
    origin: 'mfd',
  });

/**
 * The public identity comes as base64 and is decoded before hashing, so the MD5 is that of its
 * bytes, not of its text.
 */
export const newerChartplotterLink = (unit: Registered, publicIdentity: string) =>
  link(unit.brand, 'mfd/update', {
    lang: unit.details.language,
    ...networkOf(unit.hotspot, unit.address),
    devicecode: unit.details.deviceCode,
    swversion: unit.details.version,
    model: unit.model,
    name: unit.details.name,
    origin: 'mfd',
    reg: '1',
    publicIdentityMd5: createHash('md5').update(publicIdentity, 'base64').digest('hex'),
  });

/**
 * This one names the unit's own hotspot, whatever network it is on, and leaves out its name and
 * version.
 */
export const sailingProcessorLink = ({ brand, model, address, hotspot, details }: Registered) =>
  link(brand, 'SailingProcessor/connect', {
    lang: details.language,
    model,
    devicecode: details.deviceCode,
    origin: 'sticker',
    ...networkOf(hotspot, address),
  });
