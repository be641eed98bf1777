import type { ClaimStorage } from './storageClaim';

/** A phone runs an application once. */
export const claimStorage: ClaimStorage = async () => {};
