import { type LinkPattern, writtenLinkPattern } from '@/core/links/linkPattern';
import {
  BRIVEL_BRAND_SHORT_IDENTIFIER,
  CALDRIN_BRAND_SHORT_IDENTIFIER,
  DOVRAK_BRAND_SHORT_IDENTIFIER,
} from '../device/vocabulary';

// The links that devices carry, on stickers and on their screens: the letter of the brand, the kind of device, what the link
// is for, and then keys in a fixed order. A pattern that extends another one stands before it.

const NEWER_BRANDS = [CALDRIN_BRAND_SHORT_IDENTIFIER, DOVRAK_BRAND_SHORT_IDENTIFIER];
const ALL_BRANDS = [BRIVEL_BRAND_SHORT_IDENTIFIER, ...NEWER_BRANDS];

const links = (path: string, brands = ALL_BRANDS) =>
  brands.map((letter) => writtenLinkPattern(`${letter}/${path}`));

const NETWORK = 'ssid=:ssid&passphrase=:passphrase&ip=:ip';
const UNIT = `lang=:lang&${NETWORK}&devicecode=:devicecode&swversion=:swversion`;

const NEWER_UPDATE = `mfd/update?${UNIT}&model=:model&name=:name&origin=:origin&reg=:reg`;
/** What a chartplotter of the newer platform shows. */
export const NEWER_UPDATE_LINKS = [
  // The key in the link and the name differ in their last letters.
  ...links(`${NEWER_UPDATE}&publicIdentityMd5=:publicIdentityMD5`, NEWER_BRANDS),
  ...links(NEWER_UPDATE, NEWER_BRANDS),
];

const CONNECT = `mfd/connect?${UNIT}&name=:name&origin=:origin`;
/** Of a chartplotter, on its screen and on its sticker. */
export const CHARTPLOTTER_LINKS = [
  ...links(`${CONNECT}&reg=:reg`),
  ...links(CONNECT),
  ...links('mfd/register?lang=:lang&devicecode=:devicecode&name=:name&origin=:origin'),
  ...links('mfd/register?lang=:lang&origin=:origin&devicecode=:devicecode'),
];

const LORVEX = 'SailingProcessor/connect?lang=:lang&model=:model&devicecode=:devicecode&origin=:origin';
/** Of the sailing processor that has a Wi-Fi of its own. */
export const LORVEX_LINKS = links(`${LORVEX}&${NETWORK}`, [DOVRAK_BRAND_SHORT_IDENTIFIER]);

/** All of them. The first that matches counts. */
export const REGISTRATION_LINKS: readonly LinkPattern[] = [
  ...NEWER_UPDATE_LINKS,
  ...CHARTPLOTTER_LINKS,
  ...links(`mfd/update?${UNIT}&name=:name&origin=:origin`),
  ...LORVEX_LINKS,
  ...links(LORVEX, [DOVRAK_BRAND_SHORT_IDENTIFIER]),
  ...links('trollingmotor/connect?lang=:lang&model=:model&devicecode=:devicecode&origin=:origin'),
  ...links('trollingmotor/connect?lang=:lang&model=:model&origin=:origin'),
];
