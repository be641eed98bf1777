/** Tells of errors that nobody caught. `fatal` ends the application where the system lets it. */
export type OnUncaughtError = (listener: (error: unknown, fatal: boolean) => void) => void;
