import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getCamera } from '@/chart/camera/camera';
import { getMapGeolocateMode } from '@/chart/camera/mapSelectors';
import { setCamera, UserTrackingMode } from '@/chart/camera/mapState';
import { setMapOverlayActivity, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE } from '@/chart/modes/rootModes';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { setRoute } from '@/content/routes/liveRoute/liveRouteState';
import { addLocation, startRecording } from '@/content/tracks/recording/recordingState';
import { onLocation } from '@/core/location/locationState';
import { getUserSuccess } from '@/core/session/authActions';
import { getUserSettings } from '@/core/settings/selectors';
import { MainNavigatorBar } from '../MainNavigatorBar';
import { OrvaneActivitiesBottomSheet } from '../OrvaneActivitiesBottomSheet';
import { getNavigationCards, getRecordingDurationString } from './instruments';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const dispatch = (action: Parameters<typeof run.store.dispatch>[0]) =>
  act(() => void run.store.dispatch(action));
const at = (longitude: number, latitude: number) => ({
  longitude,
  latitude,
  altitude: 0,
  heading: 0,
  speed: 2,
  time: 0,
});
const moves = { moveBottomSheetToIndex: vi.fn(), scrollContainerTo: vi.fn() };

it.each([
  [{ courseToWaypoint: 359.6, distanceToWaypoint: 1.5 }, ['360°', '1500 m', '15:20', '1800 m']],
  [{ courseToWaypoint: 12.4, distanceToWaypoint: 2.5 }, ['12°', '1.35 nm', '15:20', '1800 m']],
  [{}, ['0°', '0 m', '15:20', '1800 m']],
])('reads %j', (way, values) => {
  vi.setSystemTime(new Date(2026, 5, 1, 13, 50));
  const data = { segments: {}, distanceToDest: 1800, timeToDest: 5400, ...way };
  expect(getNavigationCards(data, 'meters').map(({ value }) => value)).toEqual(values);
});

it.each([
  [9, '09s'],
  [61, '01m 01s'],
  [3661, '01h 01m'],
])('after %d seconds a recording has lasted %s', (seconds, text) => {
  expect(getRecordingDurationString(Date.now() - seconds * 1000)).toBe(text);
});

it('shows the way ahead and the recording, as far as there are any', async () => {
  dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE));
  drawOnPhone(run, <OrvaneActivitiesBottomSheet {...moves} />);
  screen.getByText('Record your first track');
  const geometry = { coordinates: [10, 10.1].map((longitude) => [longitude, 59]) };
  dispatch(setRoute({ _id: 'r', geometry }));
  dispatch(onLocation(at(10, 59)));
  screen.getByText('Course to next point');
  expect(screen.queryByText('Record your first track')).toBeNull();
  expect(screen.queryByText('Recording time')).toBeNull();
  dispatch(startRecording(undefined, 0, Date.now(), 1));
  screen.getByText('00s');
  await act(() => vi.advanceTimersByTimeAsync(2000));
  screen.getByText('02s');
  dispatch(addLocation(at(10, 59)));
  dispatch(addLocation(at(10, 59.001)));
  screen.getByText('111 m');
});

it('lets the chart turn with the boat while the user navigates, and lays it north up afterwards', () => {
  const user = { _id: 'u1', user_settings: { mapRotation: false } };
  const rotates = () => getUserSettings(run.state).mapRotation;
  dispatch(getUserSuccess(user));
  drawOnPhone(run, <OrvaneActivitiesBottomSheet {...moves} />);
  dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE));
  expect(rotates()).toBe(true);
  dispatch(setCamera({ center: [10, 59], zoom: 12, bearing: 90 }));
  dispatch(setMapOverlayActivity(ACTIVITY.PLAN));
  expect([getCamera(run.state).bearing, rotates()]).toEqual([0, true]);
  // No chart turns during a search by coordinates: that is no setting of the user's.
  dispatch(setMapOverlayRootMode(ROOT_MODE.COORDINATES_SEARCH));
  dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE));
  expect(rotates()).toBe(true);
});

it('follows the boat of a recording as closely as before somebody has looked at a long route', () => {
  drawOnPhone(run, <OrvaneActivitiesBottomSheet {...moves} />);
  dispatch(startRecording(undefined, 0, Date.now(), 1));
  dispatch(setCamera({ zoom: 14 }));
  dispatch(selectItemSuccess({ _id: 'r', name: 'Fjord', item_type: 'ROUTE' }));
  dispatch(setCamera({ zoom: 7 }));
  dispatch(setMapOverlayActivity(ACTIVITY.NAVIGATE));
  expect(getMapGeolocateMode(run.state)).toBe(UserTrackingMode.FollowWithHeading);
  expect(getCamera(run.state).zoom).toBe(14);
});

it('goes from sheet to sheet, and lowers the one that is up', () => {
  drawOnPhone(run, <MainNavigatorBar {...moves} />);
  dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR));
  fireEvent.click(screen.getByRole('tab', { name: 'Plan' }));
  expect(run.state.mapOverlay).toMatchObject({ activity: ACTIVITY.PLAN, rootMode: ROOT_MODE.ACTIVITY });
  expect(moves.moveBottomSheetToIndex).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole('tab', { name: 'Plan' }));
  expect(moves.moveBottomSheetToIndex).toHaveBeenCalledWith(0, true);
});
