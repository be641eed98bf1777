import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { Run } from '@/app/testing/run';
import { onBackgroundStateChange, onLocation } from '@/core/location/locationState';
import { geolocateSuccess, setCamera } from '../camera/mapState';
import { ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL } from '../mapConstants';
import { signIn } from './testing/signedIn';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

describe('the camera at the start', () => {
  const position = { latitude: 59, longitude: 10, altitude: 0, heading: 0, speed: 0, time: 1 };
  const zoom = () => run.state.map.camera.zoom;
  const comeBack = () => run.store.dispatch(onBackgroundStateChange(false));

  it('comes close once the position is known, unless it was closer or the user has moved it', async () => {
    await signIn(run);
    comeBack();
    expect(zoom()).toBe(2);
    run.store.dispatch(onLocation(position));
    expect(zoom()).toBe(ORVANE_MAP_MIN_FOLLOW_MODE_ZOOMLEVEL);
    run.store.dispatch(setCamera({ zoom: 15 }));
    comeBack();
    expect(zoom()).toBe(15);
    run.store.dispatch(setCamera({ zoom: 8, userInitiated: true }));
    comeBack();
    expect(zoom()).toBe(8);
  });

  it.each([
    ['there is no position to come', () => run.store.dispatch(geolocateSuccess(true))],
    ['nobody is signed in', () => run.store.dispatch(onLocation(position))],
  ])('stays where it is when %s', (_when, prepare) => {
    prepare();
    comeBack();
    expect(zoom()).toBe(2);
  });
});
