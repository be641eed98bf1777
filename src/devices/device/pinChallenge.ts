import { type PinChallengeDeviceStatus, PinChallengeDeviceStatuses } from './vocabulary';

const { NoPin, PinUnlocked, PinBlocked, PinTimeout } = PinChallengeDeviceStatuses;

/** The sailing processor takes no PIN now, not even the right one. */
export const deviceIsPinBlocked = (status: PinChallengeDeviceStatus) =>
  status === PinBlocked || status === PinTimeout;
export const deviceIsPinUnLocked = (status: PinChallengeDeviceStatus) =>
  status === PinUnlocked || status === NoPin;
