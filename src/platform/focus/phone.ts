import type { KeepFocusWithin } from './focus';

/** Phones go by the layer's own `aria-modal`. */
export const keepFocusWithin: KeepFocusWithin = () => () => {};
