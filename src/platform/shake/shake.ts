/** Hears when the user shakes the phone, while the application is in front, until it is ended. */
export type OnShake = (listener: () => void) => () => void;
