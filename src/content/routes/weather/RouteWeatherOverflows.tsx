import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getRestingCamera } from '@/chart/camera/camera';
import { getIsAutoRouteWeather, popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { getWindOverlayTime } from '@/features/weather/overlay/weatherOverlayState';
import { WeatherAlongTheRoute } from '@/features/weather/weatherTestIds';
import { getFlatAutoRouteCoordinates } from '../autoRoute/autoRoute';
import { goBackToAutoRouteMode, saveAutoRoute } from '../autoRoute/autoRouteOperations';
import { getActiveAutoRoute, getAutoRouteDepartureTime } from '../autoRoute/autoRouteState';
import { RouteWeatherFrame } from './RouteWeatherFrame';
import { useSelectedPassage } from './useSelectedPassage';
import { WeatherCardWidgetWrapper } from './WeatherCardWidgetWrapper';

/** A step back from the weather along the automatic route; from its wind on the chart to the weather itself. */
export const leaveAutoRouteWeather = (): AppThunk => (dispatch, getState) => {
  if (getIsAutoRouteWeather(getState())) {
    // The routes from before come back with the end of the weather alone.
    dispatch(popMapOverlayRootMode());
  } else {
    dispatch(goBackToAutoRouteMode());
  }
};

/** Above the strip of departures: the weather along the automatic route, or what its colours on the chart mean. */
export const AutoRouteWeatherBottomBarOverflowWrapper = () => {
  const dispatch = useAppDispatch();
  const isWindShown = useSelector(getIsAutoRouteWeather);
  const windOverlayTime = useSelector(getWindOverlayTime);
  const departureTime = useSelector(getAutoRouteDepartureTime);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  const camera = useSelector(getRestingCamera);
  const autoRoute = useSelector(getActiveAutoRoute);
  const route = useMemo(() => getFlatAutoRouteCoordinates(autoRoute), [autoRoute]);
  return (
    <RouteWeatherFrame
      route={route}
      speed={speed}
      departureTime={departureTime}
      camera={camera}
      isWindShown={isWindShown}
      windOverlayTime={windOverlayTime}
      onClose={() => dispatch(leaveAutoRouteWeather())}
      onSave={() => dispatch(saveAutoRoute())}
    />
  );
};

/** The weather along the selected route. */
export const RouteWeatherBottomBarOverflowWrapper = () => {
  const passage = useSelectedPassage();
  const camera = useSelector(getRestingCamera);
  return passage ? (
    <View style={styles.row}>
      <View style={styles.column} testID={WeatherAlongTheRoute.WEATHER_CARD_ALONG_THE_ROUTE}>
        <WeatherCardWidgetWrapper
          route={passage.coordinates}
          speed={passage.speed}
          departureTime={passage.departureTime}
          camera={camera}
        />
      </View>
    </View>
  ) : null;
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 60, pointerEvents: 'box-none' },
  column: { pointerEvents: 'box-none' },
});
