/**
 * Keeps the keyboard, and what is read aloud, within a layer that lies over its neighbours, until the answer is
 * called: that gives the keyboard back to where it was.
 */
export type KeepFocusWithin = (layer: object | null) => () => void;
