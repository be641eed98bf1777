/*
 * Tests browsing and publishing against a fake zeroconf package and fake timers. The fake records
 * scans, withdrawals and stops in `phone`, and hands its `emit` out so that a test can play the
 * system's events. The module under test keeps its one instance and its list of browses between
 * tests, so each browse has to be stopped before its test ends.
 */
import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { browse, publish } from './native';
import type { ServiceType } from './nearbyServices';

/** The package finds one type at a time, tells of what it finds without its type, and never says that it can't publish. */
const phone = vi.hoisted(() => ({
  // Replaced once the module constructs the fake, which the first `browse` or `publish` brings
  // about.
  emit: (_name: string, _event: unknown) => {},
  scans: [] as string[],
  stops: 0,
}));
vi.mock('react-native-zeroconf', () => ({
  default: class extends EventEmitter {
    constructor() {
      super();
      phone.emit = (name, event) => this.emit(name, event);
    }
    scan = (type: string) => phone.scans.push(type);
    stop = () => {
      phone.stops += 1;
    };
    publishService() {}
    unpublishService(name: string) {
      // Withdrawals share the list with scans, marked by "without".
      phone.scans.push(`without ${name}`);
    }
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  phone.scans.splice(0);
});
afterEach(() => vi.useRealTimers());

/**
 * Browses with a listener that writes down all it hears as text, in order, so that one comparison
 * also shows what was not told.
 */
const look = (type: ServiceType) => {
  const heard: string[] = [];
  const stop = browse(type, {
    onFound: (name) => heard.push(`found ${name}`),
    onResolved: ({ name, addresses }) => heard.push(`${name} at ${addresses}`),
    onRemoved: (name) => heard.push(`no ${name}`),
    onError: ({ message }) => heard.push(message),
  });
  return { heard, stop };
};

it('looks for two types by turns, and tells each listener of its own alone', () => {
  const plotters = look('zorvikdevice');
  phone.emit('found', 'Helm');
  const hubs = look('skarvelsettingsrestapi');
  phone.emit('found', 'Hub');
  // Late: by now it is the other type's turn.
  phone.emit('resolved', {
    name: 'Helm',
    fullName: 'helm.local._zorvikdevice._tcp.',
    addresses: ['10.0.0.7'],
  });
  // Two turns of 1000 ms: the first goes back to the plotters, the second to the hubs, whose
  // repeated "Hub" must not be told again.
  vi.advanceTimersByTime(2000);
  phone.emit('found', 'Hub');
  expect(phone.scans).toEqual([
    'zorvikdevice',
    'skarvelsettingsrestapi',
    'zorvikdevice',
    'skarvelsettingsrestapi',
  ]);
  expect(plotters.heard).toEqual(['found Helm', 'Helm at 10.0.0.7']);
  expect(hubs.heard).toEqual(['found Hub']);

  hubs.stop();
  plotters.stop();
  vi.advanceTimersByTime(5000);
  // The fifth scan came when the hubs stopped and the plotters' type was left alone. The last stop
  // ends the turns, so five more seconds add nothing.
  expect([phone.scans.length, phone.stops]).toEqual([5, 1]);
});

it('withdraws a service under the name that the system gave it, and gives up on one that it never publishes', async () => {
  const service = { type: 'zorvikabupdater', name: 'update', port: 80, txt: {} } as const;
  const published = publish(service);
  phone.emit('published', { name: 'update (2)' });
  await (await published)();
  expect(phone.scans).toEqual(['without update (2)']);

  // The expectation is attached before the clock moves, so that the rejection already has a
  // handler when it comes.
  const failed = expect(publish(service)).rejects.toThrow('could not be published');
  await vi.advanceTimersByTimeAsync(5000);
  await failed;
});
