import type { BackButton } from './backButton';

/** A browser's own button walks through its history, which follows the screens. */
export const backButton: BackButton = { subscribe: () => () => {} };
