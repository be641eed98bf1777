/*
 * Checks how answers of the relay become results or errors, how polling ends, and which addresses
 * and bodies single calls send. Each test has a run of its own, for which answerWith lines up the
 * replies in order, whatever is called. ask and poll turn a rejection into a plain value, so that
 * a test can examine the error like any result.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { t } from '@/i18n/texts';
import { type RelayAnswer, relayFailure, relayRunning, relaySuccess } from '@/platform/testing/testEngine';
import {
  boundsToWKT,
  callAddZorvikDevice,
  callCheckRegionState,
  callCreateRegion,
  callGetSdCard,
  getDateQueryParams,
  getQueryParamsFromBounds,
} from './relayCalls';
import { pollingTelvarCall, telvarRequest } from './relayRequest';
import { TelvarCustomError, TelvarError, TelvarOperationError } from './telvarErrors';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const answerWith = (...answers: (RelayAnswer | Error)[]) => {
  run.phone.engine.scripted.relay = async () => {
    // The last answer stays for all further calls, so a single relayRunning() keeps the engine
    // busy without end. An Error in the list is thrown, as when no answer arrives at all.
    const answer = answers.length > 1 ? answers.shift() : answers[0];
    if (!answer || answer instanceof Error) throw answer;
    return answer;
  };
};
const calls = () => run.phone.engine.calls.map(({ call }) => call);
const ask = () => telvarRequest('https://localhost:8443/relay/regions', 'challenge').catch((error) => error);

describe('an answer of the relay', () => {
  // The HTTP status is 200 throughout; the outcome is told by the code and the status in the body.
  const reply = (response_code: number, status: string): RelayAnswer => [
    200,
    { response_code, status, results: ['a'] },
  ];

  it.each([
    [200, 'success'],
    [202, 'success'],
  ])('%i "%s" brings the results', async (code, status) => {
    answerWith(reply(code, status));
    expect(await ask()).toEqual(['a']);
  });

  // Either sign is enough: 'running' with a 200, or a 303 with 'success'. The error carries the
  // results along, which cardBeingMounted in resourceCard.ts reads.
  it.each([
    [200, 'running'],
    [303, 'success'],
  ])('%i "%s" says that the engine is still at it', async (code, status) => {
    answerWith(reply(code, status));
    const error = await ask();
    expect(error).toBeInstanceOf(TelvarOperationError);
    expect(error).toMatchObject({ response_code: code, results: ['a'] });
  });

  // Failures that bring no usable code of the relay get one from 710 to 713. The text '404' must
  // come out as a number, and 'timeout!' shows that the message of a time-out has to match
  // exactly. A message is checked only where the row names one.
  it.each([
    ['an unknown status', reply(201, 'success'), 500, 'Unknown error'],
    ['a refusal, its code a text', relayFailure('404', 'x'), 404, 'x'],
    ['no JSON', [200, '<html>'] satisfies RelayAnswer, 713, undefined],
    ['a time-out', new Error('timeout'), 710, 'offline_packs.error_timeout'],
    ['something like a time-out', new Error('timeout!'), 713, undefined],
    [
      'nobody there',
      new Error('Failed to connect to localhost/127.0.0.1:8443'),
      711,
      'offline_packs.error_not_initialized',
    ],
    ['an answer that breaks off', new Error('unexpected end of stream on …'), 712, undefined],
  ])('fails by its kind: %s', async (_kind, answer, response_code, message) => {
    answerWith(answer);
    const error = await ask();
    expect(error).toBeInstanceOf(TelvarError);
    expect(error.response_code).toBe(response_code);
    if (message) expect(error.message).toBe(message);
    // Whatever a dialog shows of it is a text for the user.
    if (error instanceof TelvarCustomError) expect(t(error.message as never)).not.toBe(error.message);
  });
});

describe('polling', () => {
  const poll = async () => {
    // The mock counts the attempts. ask2 is declared further down, which works because poll runs
    // only within the tests, when the constant has its value.
    const call = vi.fn(ask2);
    // Caught before the clock moves, so that a rejection during the wait isn't reported as
    // unhandled.
    const outcome = pollingTelvarCall(call, []).catch((error) => error);
    // A hundred attempts have to fit into this minute, so the waits between them may be about 0.6
    // seconds on average; longer ones would leave the last test of this group hanging.
    await vi.advanceTimersByTimeAsync(60_000);
    return { call, outcome: await outcome };
  };
  const ask2 = () => telvarRequest('https://localhost:8443/relay/x', 'challenge');

  it('ends with the first answer that is one', async () => {
    answerWith(relayRunning(), relayRunning(), relaySuccess('done'));
    expect((await poll()).outcome).toEqual(['done']);
    // A real failure ends polling as a result does: after two running answers the 404 comes with
    // the third call, and no fourth follows.
    answerWith(relayRunning(), relayRunning(), relayFailure(404));
    const { call, outcome } = await poll();
    expect(outcome.response_code).toBe(404);
    expect(call).toHaveBeenCalledTimes(3);
  });

  it('gives up after a hundred attempts', async () => {
    answerWith(relayRunning());
    const { call, outcome } = await poll();
    expect(outcome.message).toBe('MAX_NUMBER_POLLING_TELVAR_CALLS');
    expect(call).toHaveBeenCalledTimes(100);
  });
});

describe('a call', () => {
  it('takes the corners of an area in either order', async () => {
    const fjord: [number[], number[]] = [
      [10.5, 59.9],
      [10.8, 59.7],
    ];
    // The ring begins at the smaller value of each pair, 10.5 and 59.7, passes the other three
    // corners and closes where it began, as a WKT polygon must.
    const wkt = 'POLYGON((10.5 59.7, 10.5 59.9, 10.8 59.9, 10.8 59.7, 10.5 59.7))';
    answerWith(relaySuccess('r1'));
    expect(await callCreateRegion('challenge', 'Fjord', fjord)).toBe('r1');
    expect(run.phone.engine.sent('POST /relay/regions')).toEqual({ description: 'Fjord', geometry: wkt });
    // The same two corners the other way round must give the same text, so the smaller and larger
    // values are sorted out and not taken by position.
    expect(
      boundsToWKT([
        [10.8, 59.7],
        [10.5, 59.9],
      ]),
    ).toBe(wkt);
    // Here the second number of a corner comes first: the two smaller values, 59.7 and 10.5, then
    // the two larger ones.
    expect(getQueryParamsFromBounds(fjord)).toBe('bbox=59.7,10.5,59.9,10.8');
    // Date counts months from 0, so its 2 appears as month=3. Of the offset only the form is
    // checked.
    expect(getDateQueryParams(new Date(2025, 2, 5, 12).getTime())).toMatch(
      /^year=2025&month=3&day=5&dstoffset=\d+$/,
    );
  });

  it('fails when there is more than the one record that it needs', async () => {
    // Two records where one is expected must raise an error instead of the first being picked.
    answerWith(relaySuccess('r1', 'r2'));
    await expect(
      callCreateRegion('challenge', 'Fjord', [
        [0, 0],
        [1, 1],
      ]),
    ).rejects.toThrow('[TELVAR] Error creating the region Fjord');
  });

  it('leads nowhere else, whatever another device calls itself', async () => {
    answerWith(relaySuccess({}));
    // The ip is put into a path in one call and into a query in the other. Its slashes, question
    // mark and ampersand must arrive encoded, or they would change which call is made.
    const device = { ip: '10.0.0.7/../../sdkclean/all?x=', port: 8443 };
    await callAddZorvikDevice('challenge', device, 'Plotter', 'Orvane');
    await callCheckRegionState('challenge', { ip: '10.0.0.7&direction=x', port: 8443 });
    expect(calls()).toEqual([
      'POST /relay/networks/10.0.0.7%2F..%2F..%2Fsdkclean%2Fall%3Fx%3D?port=8443',
      'GET /relay/chartsynchronization/checkregionsstate?remote_ip=10.0.0.7%26direction%3Dx',
    ]);
  });

  it("reads the card's own record when no update goes on", async () => {
    const update_state = { total_packets: 0, packets_loaded: 0, packets_failed: 0 };
    // The first answer has no update_state, which sends callGetSdCard on to the record of the card
    // itself. The space in 'c 1' becomes %20 in both paths.
    answerWith(relaySuccess({}), relaySuccess({ update_state }));
    expect(await callGetSdCard('challenge', 'c 1')).toEqual({ update_state });
    expect(calls()).toEqual(['GET /relay/offline/sd/c%201/update_state', 'GET /relay/offline/sd/c%201']);
  });
});
