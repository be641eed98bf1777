import type { WifiAccess } from '../../../src/platform/wifi/wifi';

/** All units are on it unless they have opened their own, and so is every phone at first. */
export const BOAT_WIFI: WifiAccess = { name: 'Skjærgård', passphrase: 'fair-winds' };
