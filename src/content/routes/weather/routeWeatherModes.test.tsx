import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { backPressStep } from '@/app/shell/backPress';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getMapOverlayRootMode, getOverlayMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { AutoRouteWeatherHeader } from '@/map/controls/WeatherHeaders';
import { performOverlayStep } from '@/map/screen/backSteps';
import { showWeatherAlongTheRoute } from '../autoRoute/autoRouteOperations';
import { getAutoRouteListSuccess, getAutoRoutes, setDepartureTime } from '../autoRoute/autoRouteState';
import { AutoRouteWeatherBottomBarOverflowWrapper } from './RouteWeatherOverflows';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  cleanup();
  run.end();
});

const route = (id: string) => ({
  properties: { id, profile: 'boat' as const, distance: 10 },
  legs: [],
  obstacles: [],
});
const BACK = 'the back button of the phone';
const press = async (testID: string) => {
  if (testID === BACK) {
    const step = backPressStep('MapWrapperScreen', getOverlayMode(run.state));
    if (step !== 'system' && step !== 'nothing' && step !== 'goBack') {
      act(() => run.store.dispatch(performOverlayStep(step)));
    }
  } else {
    fireEvent.click(screen.getByTestId(testID));
  }
  await act(() => vi.advanceTimersByTimeAsync(1000));
  return [getMapOverlayRootMode(run.state), getAutoRoutes(run.state).length];
};
const WIND = 'OrvaneWindOverlay/WIND_OVERLAY_BUTTON';

it.each(['OrvaneAnchoringAlarm/BACK_BUTTON', 'WeatherCardAlongTheRoute/CLOSE_BUTTON', BACK])(
  'leads by %s from the wind to the weather, and from there to all routes',
  async (back) => {
    run.store.dispatch(setMapOverlayRootMode(ROOT_MODE.AUTO_ROUTE));
    run.store.dispatch(getAutoRouteListSuccess([route('a'), route('b')]));
    run.store.dispatch(showWeatherAlongTheRoute());
    run.store.dispatch(setDepartureTime(1));
    drawOnPhone(
      run,
      <>
        <AutoRouteWeatherHeader />
        <AutoRouteWeatherBottomBarOverflowWrapper />
      </>,
    );
    expect(await press(WIND)).toEqual([ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY, 1]);
    expect(await press(WIND)).toEqual([ROOT_MODE.AUTO_ROUTE_WEATHER, 1]);
    await press(WIND);
    expect(await press(back)).toEqual([ROOT_MODE.AUTO_ROUTE_WEATHER, 1]);
    expect(await press(back)).toEqual([ROOT_MODE.AUTO_ROUTE, 2]);
  },
);
