/*
 * Tests the date helpers and the promises that wait, retry or time out. The date cases set a time
 * zone where the result depends on it. The others run on a fake clock that each test moves by
 * hand, so waits of seconds or minutes take no real time and can be checked to the millisecond.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import {
  ageOf,
  calculateDaysBetween,
  dialogPromise,
  extractDate,
  formatDateToYYYYMMDD,
  getDateCompareFunction,
  InjectCancelablePromise,
  isDateValid,
  localDstOffsetInMinutes,
  parseYYYYMMDD,
  retryWithBackoff,
  retryWithErrorPromise,
  withTimeout,
} from '.';

describe('dates', () => {
  // A zone set by one test would otherwise shift the local dates of the next.
  afterEach(() => {
    vi.unstubAllEnvs();
  });

  it('names the day in UTC, which may be yesterday here', () => {
    vi.stubEnv('TZ', 'Europe/Oslo');
    // Oslo is an hour ahead of UTC in March, so this is 23:30 on 8 March there.
    const shortlyAfterMidnight = new Date(2024, 2, 9, 0, 30);
    expect(extractDate(shortlyAfterMidnight)).toBe('2024-03-08');
    expect(formatDateToYYYYMMDD(shortlyAfterMidnight.getTime())).toBe('20240308');
  });

  it('reads number groups as local time', () => {
    expect(parseYYYYMMDD('2024-03-09 14:30')).toEqual(new Date(2024, 2, 9, 14, 30));
    // Without an hour and a minute the result is an invalid Date, not null. Null is kept for text
    // without a single digit.
    expect(isDateValid(parseYYYYMMDD('2024-03-09'))).toBe(false);
    expect(parseYYYYMMDD('no tide')).toBeNull();
  });

  it('counts days as fractions, with a sign', () => {
    const midnight = new Date(2024, 5, 1);
    const noon = new Date(2024, 5, 1, 12).toISOString();
    expect(calculateDaysBetween(noon, midnight)).toBe(0.5);
    expect(calculateDaysBetween(midnight, noon)).toBe(-0.5);
  });

  // One second ahead already counts as endless. The empty text gives NaN, which fails the
  // comparison with 0 and ends up the same way.
  it.each([
    [new Date(2024, 5, 1, 11, 59).toISOString(), 60_000],
    [new Date(2024, 5, 1, 12, 0, 1).getTime(), Number.POSITIVE_INFINITY],
    ['', Number.POSITIVE_INFINITY],
  ])('measures how long ago %s was, which nobody knows of what is still to come', (moment, age) => {
    expect(ageOf(moment, new Date(2024, 5, 1, 12))).toBe(age);
  });

  // South of the equator the clock is forward in January, so the standard offset is taken from
  // whichever half of the year has the larger one. Lord Howe moves by only 30 minutes, and Nairobi
  // not at all.
  it.each([
    ['Europe/Oslo', 6, 60],
    ['Europe/Oslo', 0, 0],
    ['Australia/Sydney', 0, 60],
    ['Australia/Sydney', 6, 0],
    ['Australia/Lord_Howe', 0, 30],
    ['Africa/Nairobi', 6, 0],
  ])('in %s, month %i, the clock is %i minutes forward', (zone, month, offset) => {
    vi.stubEnv('TZ', zone);
    expect(localDstOffsetInMinutes(new Date(2024, month, 15))).toBe(offset);
  });

  it('sorts the newest first', () => {
    const records = ['2023-01-01T00:00:00Z', '2024-01-01T00:00:00Z'].map((created_at) => ({ created_at }));
    expect(records.sort(getDateCompareFunction('created_at'))[0]?.created_at).toMatch('2024');
  });
});

/** An operation that fails so often, and then succeeds. */
const failing = (times: number) => {
  // Counted anew for each operation made. The number goes into the message, so a test can tell
  // which failure came through.
  let tries = 0;
  return vi.fn(async (_retriesLeft?: number) => {
    tries += 1;
    if (tries <= times) {
      throw new Error(`failure ${tries}`);
    }
    return 'done';
  });
};

describe('operations that take their time', () => {
  beforeEach(() => {
    vi.useFakeTimers();
  });

  it('doubles the wait before each retry, and ends with the last failure', async () => {
    const operation = failing(4);
    // The expectation is attached before the clock moves; otherwise the promise would fail with
    // nobody listening yet.
    const outcome = expect(retryWithBackoff(3, () => operation())).rejects.toThrow('failure 4');
    const triesAfter = [];
    // The waits are 500, 1000 and 2000 ms. Each is looked at 1 ms before its end and again at its
    // end, and the last minute shows that no fifth try follows.
    for (const wait of [0, 499, 1, 999, 1, 1999, 1, 60_000]) {
      await vi.advanceTimersByTimeAsync(wait);
      triesAfter.push(operation.mock.calls.length);
    }
    expect(triesAfter).toEqual([1, 1, 2, 2, 3, 3, 4, 4]);
    await outcome;
  });

  it('stops at once when the user gives up during a wait', async () => {
    const operation = failing(1);
    const user = new AbortController();
    const outcome = expect(retryWithBackoff(3, () => operation(), 500, user.signal)).rejects.toThrow(
      'CancelledByUser',
    );
    await vi.advanceTimersByTimeAsync(100);
    user.abort();
    await outcome;
    // Long enough for the 500 ms wait to have ended, had its timer not been cleared.
    await vi.advanceTimersByTimeAsync(1000);
    expect(operation).toHaveBeenCalledTimes(1);

    // With a signal that is already aborted, the operation is not even started.
    await expect(retryWithBackoff(3, () => operation(), 500, user.signal)).rejects.toThrow('CancelledByUser');
    expect(operation).toHaveBeenCalledTimes(1);
  });

  // The operation's own error wins over the cancellation here, and there is no further try
  // although 3 retries were left.
  it('passes the failure on when the user gave up during the try itself', async () => {
    const user = new AbortController();
    const outcome = retryWithBackoff(
      3,
      async () => {
        user.abort();
        throw new Error('no such network');
      },
      500,
      user.signal,
    );
    await expect(outcome).rejects.toThrow('no such network');
  });

  it('lets the caller deal with each failure, and tells the operation what is left', async () => {
    const operation = failing(3);
    const onError = vi.fn(async () => {});
    await expect(retryWithErrorPromise(3, operation, onError)).resolves.toBe('done');
    // Three retries make four tries, and the last is told 0. The handler runs only after the three
    // failures.
    expect(operation.mock.calls).toEqual([[3], [2], [1], [0]]);
    expect(onError).toHaveBeenCalledTimes(3);

    const hopeless = async () => {
      throw new Error('the link is gone');
    };
    // The operation would succeed on its second try, but a handler that fails ends the retries
    // with its own error.
    await expect(retryWithErrorPromise(3, failing(1), hopeless)).rejects.toThrow('the link is gone');
  });

  it('takes what comes first, the outcome or the end of the time', async () => {
    // One task ends 1 ms after the limit of 5000 and one 1 ms before it. A failure of the work
    // itself comes through unchanged.
    const settlingAfter = (milliseconds: number) =>
      new Promise((resolve) => setTimeout(() => resolve('late'), milliseconds));
    const tooLate = expect(withTimeout(settlingAfter(5001), 5000, 'get SSID')).rejects.toThrow(
      'get SSID timeout in 5000 milliseconds',
    );
    const inTime = expect(withTimeout(settlingAfter(4999), 5000)).resolves.toBe('late');
    const failed = expect(withTimeout(Promise.reject(new Error('refused')), 5000)).rejects.toThrow('refused');
    await vi.advanceTimersByTimeAsync(6000);
    await Promise.all([tooLate, inTime, failed]);
  });

  it('leaves it to the work how a cancelled promise ends', async () => {
    let finish = (_outcome: string) => {};
    const stopListening = vi.fn();
    // The executor runs inside the constructor, so finish is already the real resolver on the next
    // line.
    const upload = new InjectCancelablePromise<string>((resolve) => {
      finish = resolve;
    }, stopListening);
    expect(upload.cancel()).toBe(upload);
    expect(stopListening).toHaveBeenCalledTimes(1);
    finish('sent');
    // Calling then builds another promise of this class without a cancel callback, which the
    // constructor has to allow.
    await expect(upload.then((outcome) => `${outcome} after all`)).resolves.toBe('sent after all');
  });

  it('waits until the user has read a message', async () => {
    const phone = createTestPlatform();
    installPlatform(phone.platform);
    const onRead = vi.fn();
    dialogPromise('Forget the network first').then(onRead);
    // The alert is there at once, since the promise shows it while being made.
    const [alert] = phone.alerts;
    expect(alert).toMatchObject({ message: 'Forget the network first', cancelable: false });
    await vi.advanceTimersByTimeAsync(60_000);
    expect(onRead).not.toHaveBeenCalled();
    alert?.buttons[0]?.onPress?.();
    // Moving the clock by nothing still lets pending promise callbacks run, which onRead needs.
    await vi.advanceTimersByTimeAsync(0);
    expect(onRead).toHaveBeenCalledWith('ok');
  });
});
