import { beforeEach, expect, it, vi } from 'vitest';
import { createTestPlatform } from '../testing/testPlatform';
import { createTelemetry } from './createTelemetry';

let sent: Record<string, unknown>[];
const { disk } = createTestPlatform();
const start = () => {
  const phone = createTestPlatform(disk);
  phone.scripted.http = async (url, { body }) => {
    sent.push({ url, ...JSON.parse(String(body)) });
    return { status: 200, url, text: async () => '' };
  };
  return createTelemetry({ events: 'events', errors: 'errors' }, phone.platform);
};
const settle = () => vi.waitFor(() => expect(sent.length).toBeGreaterThan(0));

beforeEach(() => {
  vi.useRealTimers();
  sent = [];
});

it('knows the user again after a restart, and under another id once it has to forget them', async () => {
  const first = start().createProductAnalytics('key');
  first.track('Before', {});
  first.identify('u1', { language: 'en' });
  await settle();
  const next = start().createProductAnalytics('key');
  next.track('After', { places: 3 });
  next.reset();
  next.track('Unknown', {});
  await vi.waitFor(() => expect(sent).toHaveLength(4));
  const [before, identified, after, unknown] = sent;
  expect(before).not.toHaveProperty('userId');
  expect(identified).toMatchObject({ type: 'identify', userId: 'u1', traits: { language: 'en' } });
  expect(after).toMatchObject({ event: 'After', properties: { places: 3 }, userId: 'u1' });
  expect(after?.anonymousId).toBe(before?.anonymousId);
  expect(unknown).not.toHaveProperty('userId');
  expect(unknown?.anonymousId).not.toBe(before?.anonymousId);
});

it('reports an error with what led to it, unless the filter keeps it here', async () => {
  const { crashReporter } = start();
  crashReporter.init({
    dsn: 'https://key@crashes.example/1',
    sendDefaultPii: false,
    release: 'app@1',
    dist: '7',
    beforeSend: (event) => (event.exception?.values?.[0]?.value === 'Offline' ? null : event),
  });
  for (let count = 1; count <= 101; count += 1) {
    crashReporter.addBreadcrumb({
      type: 'default',
      message: String(count),
      data: {},
      category: '',
      level: '',
    });
  }
  crashReporter.captureException(new Error('Offline'));
  crashReporter.captureException(new RangeError('Aground'));
  await settle();
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({
    url: 'errors',
    release: 'app@1',
    exception: { values: [{ type: 'RangeError', value: 'Aground' }] },
  });
  expect(sent[0]?.breadcrumbs).toHaveLength(100);
  crashReporter.clearBreadcrumbs();
  crashReporter.captureException(new Error('Adrift'));
  await vi.waitFor(() => expect(sent[1]?.breadcrumbs).toEqual([]));
});

it('leaves the line to what the user has done, and sends one after another afterwards', async () => {
  const telemetry = start();
  telemetry.hold(true);
  telemetry.firebase.logEvent('First', {});
  telemetry.firebase.logEvent('Second', {});
  await Promise.resolve();
  expect(sent).toEqual([]);
  telemetry.hold(false);
  expect(sent).toHaveLength(1);
  await vi.waitFor(() => expect(sent.map(({ name }) => name)).toEqual(['First', 'Second']));
});

it('tells of a measurement when it ends, and never fails its caller', async () => {
  const telemetry = start();
  const endless: Record<string, unknown> = {};
  endless.self = endless;
  telemetry.firebase.logEvent('Endless', endless);
  const trace = telemetry.startTrace('telvar_charts_is_ready');
  expect(sent).toEqual([]);
  trace.stop();
  await settle();
  expect(sent).toMatchObject([{ name: 'telvar_charts_is_ready' }]);
});
