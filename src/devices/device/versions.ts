import { DEBUG_VERSION_COMPARE } from '@/core/developer/switches';

const PREFIX = 'QZR-';
/** Chartplotters of one family put their name before their version. */
export const normalizeVersionNumber = <Version extends string | undefined>(version: Version) =>
  version?.startsWith(PREFIX) ? version.slice(PREFIX.length) : version;

const signOf = (difference: number): -1 | 0 | 1 => {
  if (difference === 0) {
    return 0;
  }
  return difference > 0 ? 1 : -1;
};

/** "3-beta" counts as 3, and "beta" as no number. */
const valuesOf = (version: string) => version.split('.').map((part) => Number.parseInt(part, 10));

/** Made by a developer, so it can't be told whether it is older than another one. */
export const isDevelopmentVersion = (version?: string) => !version || valuesOf(version).some(Number.isNaN);

/** 1 when the first is later, also when it only has more parts; -1 when it is earlier, or one of them is missing. */
export const compareVersion = (one?: string, other?: string) => {
  if (typeof one !== 'string' || typeof other !== 'string') {
    return -1;
  }
  const [ours, theirs] = [valuesOf(one), valuesOf(other)];
  const shared = Math.min(ours.length, theirs.length);
  for (let part = 0; part < shared; part += 1) {
    const order = signOf((ours[part] || 0) - (theirs[part] || 0));
    if (order !== 0) {
      return order;
    }
  }
  return signOf(ours.length - theirs.length);
};

/** Whether a device should be offered a version. */
export const shouldUpdate = (installed?: string, available?: string) => {
  if (DEBUG_VERSION_COMPARE) {
    return true;
  }
  if (!installed || !available) {
    return false;
  }
  const present = normalizeVersionNumber(installed);
  if (present === available) {
    return false;
  }
  return (
    isDevelopmentVersion(available) ||
    isDevelopmentVersion(present) ||
    compareVersion(available, present) === 1
  );
};

/** The last version of the newer platform whose units can't show their screen on a phone. */
const WITHOUT_MIRRORING = '2.3.000';
export const isZorvikSupportingMirroring = (version?: string) => {
  const plain = normalizeVersionNumber(version);
  return (
    isDevelopmentVersion(version) ||
    isDevelopmentVersion(plain) ||
    compareVersion(plain, WITHOUT_MIRRORING) === 1
  );
};

/** At this version or below, a unit of the newer platform is expected to fail when it updates itself from the phone. */
export const LIMIT_VERSION_SFUPDATE_WILL_FAIL = '1.4.257';
