/**
 * Vibrates for some milliseconds, or by a pattern of milliseconds: a pause, a vibration, a pause, and so on. iPhones
 * know one length only. Android wants VIBRATE among the permissions of `scripts/appConfig.ts`, and ends an application
 * that vibrates without it.
 */
export type Vibrate = (durations: number | readonly number[]) => void;
