import type { HearHiddenFocus, HearWheel, KeepFocusWithin } from './focus';

/** Phones go by the layer's own `aria-modal`. */
export const keepFocusWithin: KeepFocusWithin = () => () => {};

export const hearHiddenFocus: HearHiddenFocus = () => () => {};

export const hearWheel: HearWheel = () => () => {};
