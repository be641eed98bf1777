import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { getIsAutoRouteWeather, popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getFlatAutoRouteCoordinates } from '@/content/routes/autoRoute/autoRoute';
import { goBackToAutoRouteMode, saveAutoRoute } from '@/content/routes/autoRoute/autoRouteOperations';
import { getActiveAutoRoute, getAutoRouteDepartureTime } from '@/content/routes/autoRoute/autoRouteState';
import { getSelectedPassage } from '@/content/routes/selectedRoute';
import { getAutoRouteAverageCruiseSpeedSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { WeatherAlongTheRoute } from '@/ui/testIds/weather';
import { TimeCard } from '../overlay/TimeCard';
import { WeatherDataWarning } from '../overlay/WeatherDataWarning';
import { WeatherOverlayColorsFrame } from '../overlay/WeatherOverlayColorsFrame';
import { getWindOverlayTime } from '../overlay/weatherOverlayState';
import { WeatherCardWidgetWrapper } from './WeatherCardWidgetWrapper';
import { WeatherSaveButton } from './WeatherSaveButton';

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
  const camera = useSelector(getCamera);
  const autoRoute = useSelector(getActiveAutoRoute);
  const route = useMemo(() => getFlatAutoRouteCoordinates(autoRoute), [autoRoute]);
  return (
    <>
      {isWindShown ? <WeatherDataWarning style={styles.warning} /> : null}
      <View style={styles.row}>
        <View style={styles.column} testID={WeatherAlongTheRoute.WEATHER_CARD_ALONG_THE_ROUTE}>
          {isWindShown ? (
            <WeatherOverlayColorsFrame containerStyle={styles.colors} />
          ) : (
            <WeatherCardWidgetWrapper
              route={route}
              speed={speed}
              departureTime={departureTime}
              camera={camera}
            />
          )}
          <TimeCard
            text={t(isWindShown ? 'wind_at' : 'weather_time_card_text').toUpperCase()}
            time={isWindShown ? windOverlayTime : departureTime}
            onClose={() => dispatch(leaveAutoRouteWeather())}
          />
        </View>
        <WeatherSaveButton onPress={() => dispatch(saveAutoRoute())} />
      </View>
    </>
  );
};

/** The weather along the selected route. */
export const RouteWeatherBottomBarOverflowWrapper = () => {
  const passage = useSelector(getSelectedPassage);
  const camera = useSelector(getCamera);
  return passage ? (
    <View style={[styles.row, styles.raised]}>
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
  warning: { bottom: 160 },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  raised: { marginBottom: 60 },
  column: { pointerEvents: 'box-none' },
  colors: { marginBottom: 37 },
});
