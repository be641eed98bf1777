/** What an event or a user is described by, in the order in which it was given. */
export type Properties = Record<string, unknown>;

/** Segment. It knows the user again after a restart, until it is told to forget them. */
export interface ProductAnalytics {
  track(name: string, properties: Properties): void;
  identify(userId: string, traits: Properties): void;
  /** From now on, everything goes out under an id that tells nothing of the user before. */
  reset(): void;
}

/** One exception of a report; an error may have been caused by another. */
export interface CrashValue {
  type?: string;
  value?: string;
  stack?: string;
}

export interface CrashEvent {
  exception?: { values?: (CrashValue | null | undefined)[] };
  extra: Properties;
  breadcrumbs: Breadcrumb[];
}

export interface Breadcrumb {
  type: string;
  message?: string;
  data: unknown;
  category: string;
  level: string;
}

export interface CrashReporterOptions {
  /** The address of the project that takes the reports, with its public key. */
  dsn: string;
  /** Whether the service may keep what a connection tells of a user, such as its address. */
  sendDefaultPii: boolean;
  release: string;
  dist: string;
  /** Looks at each report before it goes out; null keeps it here. */
  beforeSend(event: CrashEvent): CrashEvent | null;
}

/** Sentry. */
export interface CrashReporter {
  /** Once more with other options: from then on they hold. */
  init(options: CrashReporterOptions): void;
  captureException(error: unknown): void;
  /** Goes with every report from now on. */
  setExtras(extras: Properties): void;
  /** What led to an error: the newest of them go with each report. */
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  clearBreadcrumbs(): void;
}

/**
 * The services that tell the makers how the application is used, and what fails. None of them ever fails its caller:
 * what doesn't arrive is lost, and nobody's voyage depends on it.
 */
export interface Telemetry {
  createProductAnalytics(writeKey: string): ProductAnalytics;
  /** Firebase Analytics, which takes 25 properties an event. */
  firebase: {
    logEvent(name: string, properties: Properties): void;
    setUserId(id: string): void;
    setUserProperty(name: string, value: string): void;
  };
  appCenter: {
    trackEvent(name: string, properties: Properties): void;
    setUserId(id: string): void;
  };
  crashReporter: CrashReporter;
  /** Nothing is sent while the line belongs to what the user has done. */
  hold(isHeld: boolean): void;
  /** Measures how long something takes. */
  startTrace(name: string): { stop(): void };
}
