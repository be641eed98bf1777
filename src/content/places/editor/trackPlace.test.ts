/*
 * Saves places of a track against a simulated cloud, whose answer each test sets, and checks both
 * what comes back and which ids the track then has. The track given to the thunk is deliberately
 * older than the one in the store in the first test.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { getTracksSuccess } from '@/content/tracks/tracksActions';
import { saveUserTokens } from '@/core/rest/userTokens';
import { savePlaceAndUpdateTrack } from './trackPlaceFlow';

const track = { _id: 't', name: 'Morning run', recorded_places: ['old'] };

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  run.store.dispatch(saveUserTokens({ token: 'token' }));
  run.store.dispatch(getTracksSuccess([track]));
});
afterEach(() => run.end());

const recorded = () => run.state.tracks.tracks[0]?.recorded_places;

it('notes a new place in its track once the cloud has it', async () => {
  run.answer = ({ body }) => [200, { ...JSON.parse(String(body)), _id: 'new' }];
  // The screen shows the track as it was before another device was at work.
  const later = { ...track, name: 'Evening run', recorded_places: ['old', 'theirs'] };
  run.store.dispatch(getTracksSuccess([later]));
  const saved = await run.store.dispatch(savePlaceAndUpdateTrack({ title: 'Reef', depth: -2 }, track));
  // The depth of -2 is clamped to 0 before it is sent, and the answer merely echoes the body.
  expect(saved).toMatchObject({ _id: 'new', item_type: 'PLACE', depth: 0 });
  expect(recorded()).toEqual(['old', 'theirs', 'new']);
  // Nor did this phone know of everything that the cloud had.
  run.store.dispatch(getTracksSuccess([{ ...later, recorded_places: ['theirs', 'newest'] }]));
  // The downloaded list lacks "new", which is added again, while "old" goes because the cloud no
  // longer has it.
  expect(recorded()).toEqual(['theirs', 'newest', 'new']);
  expect(run.state.tracks.tracks[0]?.name).toBe('Evening run');
});

it('dates a change of a place that the track has already', async () => {
  const updated_at = new Date().toISOString();
  run.answer = ({ body }) => [200, JSON.parse(String(body))];
  const saved = await run.store.dispatch(savePlaceAndUpdateTrack({ _id: 'old', updated_at }, track));
  // It has to be strictly later, so a clock reading of the same millisecond wouldn't do.
  expect(Date.parse(saved?.updated_at ?? '')).toBeGreaterThan(Date.parse(updated_at));
});

it('says that a place could not be saved, and leaves the track alone', async () => {
  run.answer = () => [500, {}];
  expect(await run.store.dispatch(savePlaceAndUpdateTrack({ title: 'Reef' }, track))).toBeUndefined();
  expect(run.phone.alerts.at(-1)?.message).toMatch(/^Something went wrong/);
  // An answer without an _id ends the thunk before it reaches the track.
  expect(recorded()).toEqual(['old']);
});
