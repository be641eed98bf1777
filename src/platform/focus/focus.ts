/**
 * Keeps the keyboard, and what is read aloud, within a layer that lies over its neighbours, until the answer is
 * called: that gives the keyboard back to where it was.
 */
export type KeepFocusWithin = (layer: object | null) => () => void;

/**
 * Tells when the keyboard has gone to a control of a sheet that lies below the edge of the layer which holds the
 * sheet. A browser would scroll the layer there, and the sheet out of its place. The answer ends it.
 */
export type HearHiddenFocus = (layer: object | null, onHidden: () => void) => () => void;

/**
 * Tells when a mouse's wheel is turned down over a layer. A sheet that can still rise doesn't scroll, and a wheel can't
 * draw it up as a finger does. The answer ends it.
 */
export type HearWheel = (layer: object | null, onDown: () => void) => () => void;
