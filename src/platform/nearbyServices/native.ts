/*
 * Browses for several service types through one zeroconf instance, by scanning them in turns, and
 * publishes services through the same instance. Each browse joins a shared list, and each change
 * of that list starts the turns anew with the type that was added last. Found and removed names
 * come without a type and go to the browses of `current`, which is why `look` sets it before it
 * scans. Resolved services are matched by their full name instead.
 */
import Zeroconf from 'react-native-zeroconf';
import { inTime } from '../http/impatient';
import type { NearbyServices, ServiceListener, ServiceType } from './nearbyServices';

/** Milliseconds for which one type is looked for before it is another's turn: a phone browses one at a time. */
const TURN = 1000;
/** Android doesn't say when it has failed to publish. */
const LONGEST_PUBLISHING = 5000;

interface Browse {
  type: ServiceType;
  listener: ServiceListener;
  /** Each turn finds the same ones again. */
  found: Set<string>;
}

const browses: Browse[] = [];
let current: ServiceType | undefined;
let timer: ReturnType<typeof setInterval> | undefined;

const currentOnes = () => browses.filter(({ type }) => type === current);

const listening = () => {
  const zeroconf = new Zeroconf();
  zeroconf.on('found', (name) => {
    for (const { found, listener } of currentOnes()) {
      if (!found.has(name)) {
        found.add(name);
        listener.onFound(name);
      }
    }
  });
  zeroconf.on('resolved', ({ name, fullName, addresses = [], port, txt = {} }) => {
    // It may come when another type has its turn.
    for (const { type, listener } of browses) {
      if (fullName.includes(`_${type}._tcp`)) listener.onResolved({ name, addresses, port, txt });
    }
  });
  zeroconf.on('remove', (name) => {
    for (const { found, listener } of currentOnes()) {
      // `delete` is true only for a name that was told as found, so nobody hears of the loss of a
      // stranger. If it comes back, it is told again.
      if (found.delete(name)) listener.onRemoved(name);
    }
  });
  zeroconf.on('error', (error) => {
    for (const { listener } of currentOnes()) listener.onError(error);
  });
  return zeroconf;
};
let made: Zeroconf | undefined;
const zeroconf = () => {
  // Made on first use and then kept, so the handlers are attached once.
  made ??= listening();
  return made;
};

const look = (type: ServiceType) => {
  current = type;
  zeroconf().scan(type, 'tcp', 'local.');
};

const takeTurns = () => {
  clearInterval(timer);
  // Two browses of the same type share one turn.
  const types = [...new Set(browses.map(({ type }) => type))];
  const newest = types.at(-1);
  if (newest === undefined) {
    zeroconf().stop();
    return;
  }
  look(newest);
  if (types.length > 1) {
    let turn = types.length - 1;
    timer = setInterval(() => {
      // Starts at the newest, which is being scanned already: with two types, turn 1 is followed
      // by (1 + 1) % 2 = 0, then 1 again.
      turn = (turn + 1) % types.length;
      look(types[turn] ?? newest);
    }, TURN);
  }
};

export const browse: NearbyServices['browse'] = (type, listener) => {
  const own = { type, listener, found: new Set<string>() };
  browses.push(own);
  takeTurns();
  return () => {
    // A second call does nothing. Without this check `indexOf` would give -1, and `splice` would
    // take out the last browse, which is somebody else's.
    if (browses.includes(own)) {
      browses.splice(browses.indexOf(own), 1);
      takeTurns();
    }
  };
};

export const publish: NearbyServices['publish'] = async ({ type, name, port, txt }) => {
  // The promise runs its function at once, so both listeners are in place before the service is
  // handed over below.
  const published = new Promise<string>((resolve, reject) => {
    const settle = (outcome: () => void) => {
      zeroconf().removeListener('published', onPublished);
      zeroconf().removeListener('error', onError);
      outcome();
    };
    const onPublished = (service: { name: string }) => {
      // Compares the beginning only, since "update" may come back as "update (2)".
      if (service.name.startsWith(name)) settle(() => resolve(service.name));
    };
    const onError = (error: Error) => settle(() => reject(error));
    zeroconf().on('published', onPublished);
    zeroconf().on('error', onError);
  });
  zeroconf().publishService(type, 'tcp', 'local.', name, port, { ...txt });
  // The system gives it another name where that one is taken.
  const ownName = await inTime(published, LONGEST_PUBLISHING, 'The service could not be published');
  return async () => zeroconf().unpublishService(ownName);
};
