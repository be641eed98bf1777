import type { SendHttp } from '../http/http';
import { isRecord } from '../isRecord';
import type { KeyValueStore } from '../keyValue/keyValue';
import { randomUuid } from '../randomUuid';
import type {
  Breadcrumb,
  CrashReporter,
  CrashReporterOptions,
  CrashValue,
  ProductAnalytics,
  Properties,
  Telemetry,
} from './telemetry';

interface TelemetryAddresses {
  events: string;
  errors: string;
}

type Post = (record: Properties) => void;

/** Where the user of product analytics is kept over restarts. */
const KNOWN_USER = 'product_analytics_user';

interface KnownUser {
  anonymousId: string;
  userId?: string;
}

const readUser = async (keyValue: KeyValueStore): Promise<KnownUser | undefined> => {
  try {
    const stored: unknown = JSON.parse((await keyValue.get(KNOWN_USER)) ?? 'null');
    if (isRecord(stored) && typeof stored.anonymousId === 'string') {
      const { anonymousId, userId } = stored;
      return { anonymousId, userId: typeof userId === 'string' ? userId : undefined };
    }
  } catch {
    // Damaged or unreadable: somebody new.
  }
  return undefined;
};

const createProductAnalytics = (writeKey: string, post: Post, keyValue: KeyValueStore): ProductAnalytics => {
  const keep = (known: KnownUser) => {
    keyValue.set(KNOWN_USER, JSON.stringify(known)).catch(() => {});
    return known;
  };
  let user = readUser(keyValue).then((known) => known ?? keep({ anonymousId: randomUuid() }));

  /** Under whoever is known now, even if the storage is slow to tell who that is. */
  const send = (record: Properties) => {
    const at = new Date().toISOString();
    user.then((known) => post({ at, writeKey, ...known, ...record }));
  };
  return {
    track: (event, properties) => send({ type: 'track', event, properties }),
    identify: (userId, traits) => {
      user = user.then(({ anonymousId }) => keep({ anonymousId, userId }));
      send({ type: 'identify', traits });
    },
    reset: () => {
      user = user.then(() => keep({ anonymousId: randomUuid() }));
    },
  };
};

const LONGEST_TRAIL = 100;

const describe = (error: unknown): CrashValue => {
  if (error instanceof Error) {
    return { type: error.name, value: error.message, stack: error.stack };
  }
  return {
    type: 'Error',
    value: isRecord(error)
      ? `Non-Error exception captured with keys: ${Object.keys(error).join(', ')}`
      : String(error),
  };
};

const createCrashReporter = (post: Post): CrashReporter => {
  let options: CrashReporterOptions | undefined;
  let extra: Properties = {};
  const trail: Breadcrumb[] = [];
  return {
    init: (given) => {
      options = given;
    },
    captureException: (error) => {
      const event = { exception: { values: [describe(error)] }, extra, breadcrumbs: [...trail] };
      const passed = options ? options.beforeSend(event) : event;
      if (passed) {
        const { beforeSend, ...about } = options ?? {};
        post({ ...about, ...passed });
      }
    },
    setExtras: (extras) => {
      extra = { ...extra, ...extras };
    },
    addBreadcrumb: (breadcrumb) => {
      trail.push(breadcrumb);
      trail.splice(0, trail.length - LONGEST_TRAIL);
    },
    clearBreadcrumbs: () => {
      trail.length = 0;
    },
  };
};

/** Records that wait for the line. What is older is lost. */
const LONGEST_QUEUE = 200;

/** Sends one after another: on a weak link, many at once would leave nothing to anybody else. */
const createLine = () => {
  const waiting: (() => Promise<unknown>)[] = [];
  let isHeld = false;
  let isSending = false;
  const sendNext = async () => {
    const send = isHeld || isSending ? undefined : waiting.shift();
    if (send) {
      isSending = true;
      await send().catch(() => {});
      isSending = false;
      sendNext();
    }
  };
  return {
    add(send: () => Promise<unknown>) {
      waiting.push(send);
      waiting.splice(0, waiting.length - LONGEST_QUEUE);
      sendNext();
    },
    hold(next: boolean) {
      isHeld = next;
      sendNext();
    },
  };
};

/** Tells the services over the network. */
export const createTelemetry = (
  addresses: TelemetryAddresses,
  { http, keyValue }: { http: SendHttp; keyValue: KeyValueStore },
): Telemetry => {
  const line = createLine();
  const postTo =
    (address: string, service: string): Post =>
    (record) => {
      const at = new Date().toISOString();
      line.add(async () => {
        const body = JSON.stringify({ at, service, ...record });
        await http(address, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body });
      });
    };

  /** A service that knows the user for as long as the application runs. */
  const withUser = (service: string) => {
    const post = postTo(addresses.events, service);
    let userId: string | undefined;
    return {
      post: (record: Properties) => post({ userId, ...record }),
      setUserId: (id: string) => {
        userId = id;
      },
    };
  };
  const firebase = withUser('firebase');
  const appCenter = withUser('appCenter');
  const measurements = postTo(addresses.events, 'performance');

  return {
    createProductAnalytics: (writeKey) =>
      createProductAnalytics(writeKey, postTo(addresses.events, 'segment'), keyValue),
    firebase: {
      logEvent: (name, properties) => firebase.post({ name, properties }),
      setUserId: firebase.setUserId,
      setUserProperty: (name, value) => firebase.post({ userProperty: name, value }),
    },
    appCenter: {
      trackEvent: (name, properties) => appCenter.post({ name, properties }),
      setUserId: appCenter.setUserId,
    },
    crashReporter: createCrashReporter(postTo(addresses.errors, 'sentry')),
    hold: line.hold,
    startTrace: (name) => {
      const begun = Date.now();
      return { stop: () => measurements({ name, duration: Date.now() - begun }) };
    },
  };
};
