import { act, cleanup, fireEvent, renderHook, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { backPressStep } from '@/app/shell/backPress';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { getMapOverlayRootMode, getOverlayMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { AutoRouteWeatherHeader } from '@/map/controls/WeatherHeaders';
import { performOverlayStep } from '@/map/screen/backSteps';
import { showWeatherAlongTheRoute } from '../autoRoute/autoRouteOperations';
import { getAutoRouteListSuccess, getAutoRoutes, setDepartureTime } from '../autoRoute/autoRouteState';
import { AutoRouteWeatherBottomBarOverflowWrapper } from './RouteWeatherOverflows';
import { useSelectedPassage } from './useSelectedPassage';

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

it('lets a selected route depart as planned, and now once that is over, for whoever looks anew and after a night in the pocket', async () => {
  const HOUR = 3_600_000;
  const departure_time = new Date(Date.now() + HOUR).toISOString();
  const geometry = { type: 'LineString' as const, coordinates: [1, 2].map((longitude) => [longitude, 59]) };
  run.store.dispatch(
    selectItemSuccess(toSelectedItem({ _id: 'r', item_type: 'ROUTE', departure_time, geometry })),
  );
  const look = () =>
    renderHook(useSelectedPassage, {
      wrapper: ({ children }) => <Provider store={run.store}>{children}</Provider>,
    });
  const first = look();
  expect(first.result.current?.departureTime).toBe(Date.parse(departure_time));
  await act(() => vi.advanceTimersByTimeAsync(12 * HOUR));
  expect(Date.now() - (first.result.current?.departureTime ?? 0)).toBeLessThan(1.1 * HOUR);
  vi.setSystemTime(Date.now() + HOUR / 4);
  expect(look().result.current?.departureTime).toBe(Date.now());
});
