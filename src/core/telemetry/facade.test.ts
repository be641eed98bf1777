/*
 * Runs the telemetry functions against a started application whose services are mocks, and checks
 * what reaches each service. Events, views and attributes are compared in the form each service
 * takes; errors are followed from `analyticsException` to the crash reporter, stripped of the
 * user's words and held back when they repeat. The last two groups cover the user's identity and
 * the crash reporter's options and trail. The tests share `run`, started anew before each one, and
 * the clock is moved by hand.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { lostNetwork } from '@/platform/http/lostNetwork';
import type { CrashEvent, CrashReporterOptions } from '@/platform/telemetry/telemetry';
import { CorruptedJSONError } from '../rest/answer';
import { loginSuccess } from '../session/authActions';
import { captureActionBreadcrumb, initSentry } from './crashReports';
import { analyticsIdentify, getAnonymousId, onSuccessfulAuthenticationAnalyticsDispatch } from './identity';
import { analyticsAttribute, analyticsException, analyticsView, segmentTrack } from './reports';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  await vi.advanceTimersByTimeAsync(0);
  // Clears the calls recorded during the start, so that counts and `lastCall` speak of the test
  // alone.
  vi.clearAllMocks();
});
afterEach(() => run.end());

/**
 * Reads `run` at the time of the call: after a restart it gives the services of the new run, so
 * don't keep its result across one.
 */
const services = () => {
  const { firebase, appCenter, crashReporter } = vi.mocked(run.phone.platform.telemetry, { deep: true });
  return { firebase, appCenter, crashReporter, productAnalytics: run.phone.productAnalytics };
};

it('tells the whole event to one service, and to the other what it has room for', () => {
  const properties = Object.fromEntries(Array.from({ length: 30 }, (_, index) => [`p${index}`, index]));
  segmentTrack('Map Setting changed', properties, true);
  const { productAnalytics, firebase } = services();
  expect(productAnalytics.track.mock.calls).toEqual([
    ['Map Setting changed', { ...properties, develop: false }],
  ]);
  // The mirror takes the first 25 of the caller's own properties, `p0` to `p24`. `develop` is
  // added for the other service alone and doesn't use up a place.
  const [name, mirrored] = firebase.logEvent.mock.lastCall ?? [];
  expect(name).toBe('Map_Setting_changed');
  expect(Object.keys(mirrored ?? {})).toEqual(Object.keys(properties).slice(0, 25));
});

it('cuts the name of a screen for every service alike', () => {
  analyticsView('x'.repeat(45));
  const { appCenter, firebase } = services();
  expect(firebase.logEvent).toHaveBeenCalledWith('x'.repeat(40), {});
  expect(appCenter.trackEvent).toHaveBeenCalledWith('Screenview', { sanitizedView: 'x'.repeat(40) });
});

// Only null, undefined and the empty text are skipped, so false and 0 must still be noted. For a
// skipped value there is no call at all, and the missing `lastCall` gives the undefined of the
// last two rows.
it.each([
  [false, 'false'],
  [0, '0'],
  ['negative', '"negative"'],
  [[1, 2], '[1,2]'],
  [null, undefined],
  ['', undefined],
])('notes the attribute %j as %s', (value, noted) => {
  analyticsAttribute('Saved places', value);
  expect(services().firebase.setUserProperty.mock.lastCall?.[1]).toBe(noted);
});

// An `Error` adds nothing but its `code` to the event: without one the undefined field vanishes
// and `{}` is left, and `token` is never copied. A refused request keeps status and code, and
// loses the message that may name somebody.
it.each([
  ['No chart', '"No chart"'],
  [new Error('No chart'), '{}'],
  [Object.assign(new Error('Refused'), { code: 105, token: 'jwt' }), '{"code":105}'],
  [{ httpStatus: 403, code: 104, message: 'Ida may not see Holmen' }, '{"httpStatus":403,"code":104}'],
  [undefined, undefined],
])('reports the error %s with what it tells of itself', (error, errorString) => {
  analyticsException(error);
  expect(services().appCenter.trackEvent).toHaveBeenCalledWith('Exception', { errorString, fatal: false });
  expect(services().crashReporter.captureException).toHaveBeenCalledOnce();
});

// Each row pairs an error with the exact text the makers may read. An address is told up to the
// first part that isn't a plain word: `/places/5a7/Holmen?at=10.1234` stops at `5a7` and leaves
// `/places`. In the row with a cause, the refusal's own words give way to its status, `HTTP 403`.
it.each<[Error, string]>([
  [
    new TypeError("Cannot read properties of undefined (reading 'geometry')"),
    "TypeError: Cannot read properties of undefined (reading 'geometry')",
  ],
  [
    new SyntaxError(`Unexpected token 'S', "S3CRET and mo"... is not valid JSON`),
    `SyntaxError: Unexpected token 'S', "…"... is not valid JSON`,
  ],
  [
    new Error('No answer from https://x.example/places/5a7/Holmen?at=10.1234'),
    'Error: No answer from https://x.example/places',
  ],
  [new Error('ida@example.com is at 59.12345,10.54321'), 'Error: … is at …,…'],
  [
    new Error('Discarded: {"type":"PLACES/POST","payload":{"title":"Smugglers \\"cove'),
    'Error: Discarded: {"type":"PLACES/POST","payload":{"title":"…"',
  ],
  [
    new CorruptedJSONError('https://x.example/v2/shares/5?secret_key=S3CRET', 'Guests of\n  at Holmen:1:1'),
    'CorruptedJSONError: Corrupted JSON received from API https://x.example/v2/shares',
  ],
  [
    new SyntaxError(`Unexpected token 'x', "{"title":x"Holmen by "... is not valid JSON`),
    `SyntaxError: Unexpected token 'x', "…"... is not valid JSON`,
  ],
  [
    new Error('Le fichier « Chez Ida.pdf » n’a pas pu être ouvert.'),
    'Error: Le fichier "…" n’a pas pu être ouvert.',
  ],
  [
    new TypeError("Cannot use 'in' operator to search for 'items' in Welcome Ida"),
    "TypeError: Cannot use 'in' operator to search for 'items' in …",
  ],
  [new Error("There is no file /documents/Ida's trip.gpx"), 'Error: There is no file /documents/….gpx'],
  [
    new Error('No harbors: Ida may not see Holmen', {
      cause: { httpStatus: 403, message: 'Ida may not see Holmen' },
    }),
    'Error: No harbors: HTTP 403',
  ],
])('tells the makers of "%s" without its user', (error, told) => {
  analyticsException(error);
  const reported = services().crashReporter.captureException.mock.lastCall?.[0];
  // The stack repeats the message in its first line, so that line has to be as impersonal as the
  // error itself.
  const [first, ...frames] = String(reported instanceof Error && reported.stack).split('\n');
  expect([String(reported), first]).toEqual([told, told]);
  // One row's text holds a line shaped like a frame, `  at Holmen:1:1`. Had it slipped into the
  // stack, it would stand before the real frames and be found here.
  expect(frames[0]).toContain('facade.test.ts');
});

it('tells where the code stands, and not which page was open', () => {
  const error = new TypeError("undefined is not an object (evaluating 'a.title')");
  // A stack in the other engine's form, without the message on top. The native line has no line
  // number and is dropped; in the last one everything from `#` up to `:12:3` is cut, and the
  // position stays.
  error.stack = [
    'titleOf@https://app.example/static/index.js:1:204',
    'map@[native code]',
    '@https://app.example/redirect.html#!/shared/remote/5/S3CRET:12:3',
  ].join('\n');
  analyticsException(error);
  expect(services().crashReporter.captureException.mock.lastCall?.[0]).toHaveProperty(
    'stack',
    `${error}\ntitleOf@https://app.example/static/index.js:1:204\n@https://app.example/redirect.html:12:3`,
  );
});

// The second error is no lost network itself but has one as its cause, and must stay as silent as
// the first.
it('reports no lost network, nor what came of it', () => {
  analyticsException(lostNetwork('Load failed'));
  analyticsException(new Error('The token could not be renewed', { cause: lostNetwork('Load failed') }));
  const { appCenter, crashReporter } = services();
  expect([appCenter.trackEvent.mock.calls, crashReporter.captureException.mock.calls]).toEqual([[], []]);
});

it('reports the first of a row of failures, and the next one when that has passed', async () => {
  const { appCenter, crashReporter } = services();
  /** By which the boat asks for the chart around it. */
  const refused = (second: number) =>
    new CorruptedJSONError(
      `https://charts.example/point?lat=59.${second}&lon=10`,
      `<p>Request ${second}</p>`,
    );
  // The addresses differ only behind the `?`, where the name of a failure ends, so all 3600 count
  // as one. Each try renews the time of the last, and the ten minutes never pass while the row
  // goes on: one report.
  for (let second = 0; second < 3600; second++) {
    analyticsException(refused(second));
    await vi.advanceTimersByTimeAsync(1000);
  }
  // Another message is another failure, and is reported although the row before it has only just
  // ended.
  analyticsException(new Error('No space left on the device'));
  expect(crashReporter.captureException).toHaveBeenCalledTimes(2);
  // The last try was a second before the loop ended, so 601 seconds have gone by, just over the
  // limit of 600.
  await vi.advanceTimersByTimeAsync(600_000);
  analyticsException(refused(0));
  expect(crashReporter.captureException).toHaveBeenCalledTimes(3);
  // It ends the application.
  analyticsException(refused(1), true);
  expect(crashReporter.captureException).toHaveBeenCalledTimes(4);
  expect(appCenter.trackEvent).toHaveBeenCalledTimes(4);
});

describe('who the user is', () => {
  it('stays unknown under one id, also when many ask at first and after a restart', async () => {
    // Both ask before the storage has answered. They must share one promise, or each would make an
    // id of its own.
    const [id, same] = await Promise.all([getAnonymousId(), getAnonymousId()]);
    expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
    expect(same).toBe(id);
    // An id made anew would be random, so the same one can only come from what the first run
    // stored.
    run = await run.restart();
    expect(await getAnonymousId()).toBe(id);
    await onSuccessfulAuthenticationAnalyticsDispatch();
    expect(services().firebase.setUserId).toHaveBeenLastCalledWith(id);
    expect(services().appCenter.setUserId).toHaveBeenLastCalledWith(id);
  });

  it('leaves the crash reports at once, though the storage fails', async () => {
    // Names the user first; otherwise the checks below would hold even if withdrawing did nothing.
    await analyticsIdentify('u1', { language: 'en' });
    const { crashReporter, productAnalytics } = services();
    expect(productAnalytics.identify).toHaveBeenCalledWith('u1', {
      language: 'en',
      app_identifier: 'orvane-app-native',
    });
    expect(crashReporter.setExtras).toHaveBeenLastCalledWith({ userId: 'u1' });
    // From here on reading the anonymous id from storage fails. The crash reports must have been
    // cleared before that read is awaited, whatever becomes of the promise.
    run.phone.platform.keyValue.get = async () => {
      throw new Error('Broken');
    };
    await analyticsIdentify('', {}).catch(() => {});
    expect(crashReporter.init.mock.lastCall?.[0].sendDefaultPii).toBe(false);
    expect(crashReporter.setExtras).toHaveBeenLastCalledWith({ userId: '' });
  });
});

describe('a crash report', () => {
  const optionsOf = (): CrashReporterOptions | undefined => services().crashReporter.init.mock.lastCall?.[0];

  // The network message is ignored only as a `TypeError` and only word for word: a full stop at
  // the end or another type lets it out. The last row is matched by its beginning, as field names
  // follow.
  it.each([
    [false, 'TypeError', 'Network request failed'],
    [true, 'TypeError', 'Network request failed.'],
    [true, 'Error', 'Network request failed'],
    [false, 'Error', 'Non-Error exception captured with keys: code'],
  ])('goes out: %s, of a %s "%s"', (isSent, type, value) => {
    initSentry(false);
    // The null entry checks that a gap in the list is passed over and doesn't break the filter.
    const event: CrashEvent = { exception: { values: [null, { type, value }] }, extra: {}, breadcrumbs: [] };
    expect(optionsOf()?.beforeSend(event)).toBe(isSent ? event : null);
    expect(optionsOf()?.release).toBe('com.tovric.app@3.0.0+7');
  });

  it('has a trail without secrets, without links that sign in, and without the life of a sailor', () => {
    // Without this consent the breadcrumb's data would be an empty record, and nothing below would
    // be tested.
    run.store.dispatch(loginSuccess({ user_settings: { userConsentData: { hasAnalyticsConsent: true } } }));
    // The record's own eight fields leave room for 292 of 300 entries, so 10000 places shrink to
    // their count. A text may have ten characters an entry, 3000 in all, which `file` exceeds.
    const places = Array.from({ length: 10_000 }, () => ({ title: 'Skerry' }));
    captureActionBreadcrumb({
      data: {
        ssid: 'Boat',
        passphrase: 'ahoy',
        passhprase: 'ahoy',
        url: 'tovric://login/magic-link/ida@example.com/once',
        unit: 'v/mfd/connect?lang=en&ssid=Boat&passphrase=a?b&c&ip=10.0.0.1',
        upload: 'https://storage.example/a.tarq?X-Amz-Expires=900&X-Amz-Signature=0a1b',
        places,
        file: 'x'.repeat(100_000),
      },
    });
    // The Wi-Fi password `a?b&c` holds an `&` of its own, so it has to be cut up to `&ip=`;
    // stopping at the first `&` would leave `&c` behind.
    expect(services().crashReporter.addBreadcrumb).toHaveBeenCalledWith({
      type: 'default',
      category: 'action',
      level: 'info',
      message: undefined,
      data: {
        ssid: 'Boat',
        passphrase: '',
        passhprase: '',
        url: 'tovric://login/magic-link/ida@example.com/',
        unit: 'v/mfd/connect?lang=en&ssid=Boat&passphrase=&ip=10.0.0.1',
        upload: 'https://storage.example/a.tarq?X-Amz-Expires=900&X-Amz-Signature=',
        places: '10000 entries',
        file: '100000 characters',
      },
    });
  });
});
