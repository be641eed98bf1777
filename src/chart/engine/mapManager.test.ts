/*
 * Drives the functions of the map manager against a scripted engine, and checks what they give
 * back and which relay calls they make. Each test has a run of its own, started before it and
 * ended after it. A test lays down replies with answer, lets settled move the fake clock through
 * any polling, and reads back with calls what the engine was asked.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { type RelayAnswer, relayFailure, relayRunning, relaySuccess } from '@/platform/testing/testEngine';
import { MOBILE_SD_CARD_NAME } from './constants';
import * as manager from './mapManager';

let run: Run;
const getToken = vi.fn(async () => 'challenge');
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const CARD = `/relay/offline/sd/${MOBILE_SD_CARD_NAME}`;
/** Answers by call; a list of answers is given one after another, its last one again and again. */
const answer = (answers: Record<string, RelayAnswer | RelayAnswer[]>) => {
  run.phone.engine.scripted.relay = ({ call }) => {
    // A call that isn't listed succeeds with one empty record, so a test names only the calls that
    // matter to it.
    const given = answers[call] ?? relaySuccess({});
    // A single answer is a pair that begins with its status number, such as [200, body], while a
    // list begins with another pair. The first element therefore tells the two apart.
    const isOne = typeof given[0] === 'number';
    // The shift takes entries out of the given list itself: of [running, success] the first call
    // gets running, and all later ones get success.
    return (isOne ? given : given.length > 1 ? given.shift() : given[0]) as RelayAnswer;
  };
};
const calls = () => run.phone.engine.calls.map(({ call }) => call);
const settled = async <Result>(work: Promise<Result>) => {
  // Both handlers are attached before the clock moves, or a rejection during the wait would be
  // reported as unhandled. A failure is reduced to its code, or to its message if it has none.
  const outcome = work.then(
    (value) => ({ value }),
    ({ response_code, message }) => ({ failure: response_code ?? message }),
  );
  // Long enough in fake time for polling to run out of attempts, which the row 'looked for in
  // vain' needs.
  await vi.advanceTimersByTimeAsync(60_000);
  return outcome;
};

describe('without an engine', () => {
  it('gives nothing, and keeps the first manager until it is dropped', async () => {
    expect(await manager.getRegions()).toBeUndefined();
    manager.initializeMapManager(true, getToken);
    // Without force this changes nothing, and the header below still carries the token of the
    // first getter instead of 'other'.
    manager.initializeMapManager(false, async () => 'other');
    // Opens the manager without registering, so the first call that the engine sees is the
    // listing.
    await manager.initializeSDCard(false);
    await manager.getRegions();
    expect(run.phone.engine.calls[0]?.headers).toEqual({ AuthToken: 'challenge' });
    manager.destroyMapManager();
    expect(await manager.getRegions()).toBeUndefined();
  });
});

describe('the storage of today', () => {
  beforeEach(() => manager.initializeMapManager(true, getToken));

  it('is closed until its card is there', async () => {
    // The number is the code of NOT_INITIALIZED.
    expect(await settled(manager.getRegions())).toEqual({ failure: 707 });
    expect(calls()).toEqual([]);
  });

  // The columns hold the answer to the check, the answer to the registration and the expected
  // code. A 500 at the check is wrapped and comes out as 708, while a 503 at the registration
  // passes through as it is.
  it.each([
    ['known already', relaySuccess(), relaySuccess(), undefined],
    ['new', relayFailure(404), relaySuccess(), undefined],
    ['registered meanwhile', relayFailure(404), relayFailure(409), undefined],
    ['not to be asked', relayFailure(500), relaySuccess(), 708],
    ['refused', relayFailure(404), relayFailure(503), 503],
  ])('opens for a device that is %s', async (_which, check, register, failure) => {
    answer({
      'GET /relay/device/checkregistration': check,
      'POST /relay/device/register': register,
      'GET /relay/checkfornewcontent': relaySuccess({
        new_content_available: [{ sku_code: MOBILE_SD_CARD_NAME, whats_new: 'create' }],
      }),
    });
    expect(await settled(manager.initializeSDCard())).toEqual(failure ? { failure } : { value: undefined });
    // The content answer above asks for a card with 'create', so the card is posted in each case
    // but those where the registration failed.
    expect(calls().includes('POST /relay/offline/sd')).toBe(!failure);
  });

  describe('with areas', () => {
    beforeEach(() => manager.initializeSDCard(false));
    const layers = [{ id: 'standard_vector', disk_storage_size: 7 }];
    const region = { id: 'r1', description: 'Fjord', geometry: '' };
    const DETAIL = `GET /relay/result/offline/sd/newcontentinfo/${MOBILE_SD_CARD_NAME}`;

    // The columns hold the answer to the first question, the answers to the detail call and the
    // outcome. A 303 and a null both lead on to the detail call. The empty list fails with 702
    // without it, and so does a detail call that keeps on running.
    it.each([
      [
        'found at once',
        relaySuccess({ update: layers }),
        [relaySuccess({})],
        { value: { region, updatedLayers: layers } },
      ],
      [
        'still looked for',
        relayFailure(303),
        [relayRunning(), relaySuccess({ update: layers })],
        { value: { region, updatedLayers: layers } },
      ],
      [
        'none',
        relaySuccess({ update: null }),
        [relaySuccess({ update: null })],
        { value: { region, updatedLayers: [] } },
      ],
      ['an empty list', relaySuccess({ update: [] }), [relaySuccess({})], { failure: 702 }],
      ['looked for in vain', relayFailure(303), [relayRunning()], { failure: 702 }],
    ])('fetches new layers: %s', async (_which, info, detail, outcome) => {
      // The detail answers are copied, because answer removes entries from the list it is given.
      answer({
        [`GET ${CARD}/newcontentinfo`]: info,
        [DETAIL]: [...detail],
        'GET /relay/regions': relaySuccess(region),
      });
      expect(await settled(manager.checkLayers('r1'))).toEqual(outcome);
      // The download must be sent just where layers were found; in the other cases nothing may
      // have gone to the update call.
      const begun = 'value' in outcome && outcome.value.updatedLayers.length > 0;
      expect(run.phone.engine.sent(`POST ${CARD}/update`)).toEqual(
        begun ? { update: ['standard_vector'] } : undefined,
      );
    });

    it.each([
      [0, 0, 100],
      [160, 40, 25],
    ])('of %i packets has loaded %i: %i per cent', async (total_packets, packets_loaded, progress) => {
      answer({
        [`GET ${CARD}/update_state`]: relaySuccess({ update_state: { total_packets, packets_loaded } }),
      });
      expect(await manager.getUpdateProgress()).toMatchObject({ progress });
    });

    // A 303 counts as success, since copying is under way already. 404 and 422 are translated into
    // codes of their own, and 500 stays itself.
    it.each([
      [303, { value: undefined }],
      [404, { failure: 715 }],
      [422, { failure: 714 }],
      [500, { failure: 500 }],
    ])('copies them to a chartplotter that answers %i', async (code, outcome) => {
      answer({
        'GET /relay/chartsynchronization/start?remote_ip=10.0.0.7&direction=local_to_remote':
          relayFailure(code),
      });
      expect(await settled(manager.startRegionSync({ ip: '10.0.0.7', port: 8443 }))).toEqual(outcome);
    });
  });
});

describe('the storage of earlier versions', () => {
  it('can be listed and emptied, and no more', async () => {
    manager.initializeMapManager(false, getToken);
    // The list gives only the id b1, and a second call fetches its record. The four numbers of the
    // bbox end up joined by commas as the geometry.
    answer({
      'GET /relay/offline/bundles': relaySuccess({ bundle: 'b1' }),
      'GET /relay/offline/bundles/b1': relaySuccess({ bundle: 'b1', name: 'Old', bbox: [1, 2, 3, 4] }),
    });
    expect(await manager.getRegions()).toEqual([{ id: 'b1', description: 'Old', geometry: '1,2,3,4' }]);
    await manager.deleteRegion('b1');
    expect(calls()).toContain('DELETE /relay/offline/bundles/b1');
    expect(await manager.resumeUpdate()).toBe(false);
    // MapManagerV1 doesn't override addRegion, so the refusal comes from the class that it
    // extends. The error has no response_code, and settled gives its message.
    expect(
      await settled(
        manager.addRegion('New', [
          [0, 0],
          [1, 1],
        ]),
      ),
    ).toEqual({ failure: 'Method addRegion not implemented.' });
  });
});

describe('chart styles', () => {
  beforeEach(() => manager.initializeMapManager(true, getToken));

  // A 502 counts as nothing newer. A check that is still running leads to polling of the result,
  // which here runs once more before it succeeds, and that counts as installed.
  it.each([
    ['none are newer', relaySuccess({ update: false }), false],
    ['there is no word of newer ones', relayFailure(502), false],
    ['newer ones are installed', relaySuccess({ update: true }), true],
    ['that goes on already', relayRunning(), true],
  ])('%s', async (_what, check, hasNew) => {
    answer({
      'POST /relay/style/update-check': check,
      'GET /relay/result/style/updatestyles': [relayRunning(), relaySuccess({})],
    });
    expect(await settled(manager.updateStyles(true))).toEqual({ value: hasNew });
  });

  it('have no version while the engine is silent', async () => {
    // Every relay call is rejected from here on, and the version must still come back as an empty
    // text.
    run.phone.engine.scripted.relay = () => Promise.reject(new Error('timeout'));
    expect(await manager.getTelvarVersion()).toBe('');
  });
});

it('links a chartplotter once', async () => {
  manager.initializeMapManager(true, getToken);
  answer({ 'GET /relay/networks/summary': relaySuccess({ ip: '10.0.0.7' }) });
  await manager.addZorvikDevice({ ip: '10.0.0.7', port: 8443 }, 'Plotter', 'Orvane');
  // The engine lists the same ip already, so no call to link it may follow.
  expect(calls()).toEqual(['GET /relay/networks/summary']);
});
