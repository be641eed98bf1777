import { platform } from '@/platform';

/** Milliseconds, or a pattern of them: a pause, a vibration, and so on. */
export const TYPES = { IMPACT: 20, NOTIFICATION: [0, 200, 300, 200], SELECTION: 10 } as const;
type HapticType = (typeof TYPES)[keyof typeof TYPES];

/** Lets a finger feel that a point was taken hold of. */
export const generate = (type: HapticType) => platform().vibrate(type);
