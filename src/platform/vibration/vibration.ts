/**
 * Vibrates for some milliseconds, or by a pattern of milliseconds: a pause, a vibration, a pause, and so on. iPhones
 * know one length only.
 */
export type Vibrate = (durations: number | readonly number[]) => void;
