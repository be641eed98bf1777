import { useLayoutEffect, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getIsAutoRouteWeather } from '@/chart/modes/overlayState';
import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { setWindOverlayTime } from '@/features/weather/overlay/weatherOverlayState';
import { getFlatAutoRouteCoordinates } from '../../autoRoute/autoRoute';
import {
  getActiveAutoRoute,
  getAutoRouteDepartureTime,
  setDepartureTime,
} from '../../autoRoute/autoRouteState';
import { AutoRouteBottomBarTimeline } from './AutoRouteBottomBarTimeline';

const useDeparture = () => {
  const dispatch = useAppDispatch();
  return {
    departureTime: useSelector(getAutoRouteDepartureTime),
    updateDepartureTime: (time: number) => dispatch(setDepartureTime(time)),
  };
};

/** Chooses when the boat departs on the automatic route. */
export const DepartureBottomBar = () => <AutoRouteBottomBarTimeline {...useDeparture()} />;

/** Chooses the hour of the weather on the chart; with an automatic route, along that. */
export const TimelineBottomBar = () => {
  const dispatch = useAppDispatch();
  const isAlongRoute = useSelector(getIsAutoRouteWeather);
  const autoRoute = useSelector(getActiveAutoRoute);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  const route = useMemo(
    () => (isAlongRoute && autoRoute ? getFlatAutoRouteCoordinates(autoRoute) : undefined),
    [isAlongRoute, autoRoute],
  );
  // Before the strip of a route, which begins at its departure.
  useLayoutEffect(() => {
    dispatch(setWindOverlayTime(Date.now()));
  }, [dispatch]);
  return <AutoRouteBottomBarTimeline overlayControl {...useDeparture()} route={route} speed={speed} />;
};
