/**
 * Makes this run the only one that uses the device's storage, and is fulfilled once it is. `giveUp` is called when
 * a newer run wants the storage, which waits until it is fulfilled; or, where this one slept too long to hear of
 * it, `isTooLate` to write anything.
 */
export type ClaimStorage = (giveUp: (isTooLate: boolean) => Promise<void>) => Promise<void>;
