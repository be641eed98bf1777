import windPicture from '@assets/pictures/wind.png';
import { useLayoutEffect, useMemo } from 'react';
import { shallowEqual, useSelector, useStore } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { dialog } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getWeatherBannerDismissed } from '@/core/session/accountSelectors';
import { getTemperatureUnitSetting, getWindUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { i18n, t } from '@/i18n/texts';
import { getDayOfWeek } from '@/measures/readable';
import { groupByKey } from '@/measures/units';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { PaperBanner } from '@/ui/paper';
import { getWeatherMet } from '../forecast/fetchWeather';
import { getIsMetWeatherLoading } from '../forecast/weatherState';
import { getComposedMetData, getWeatherLocation } from '../forecast/weatherViews';
import { dismissWeatherBanner } from '../preferences/weatherPreferencesSagas';
import { MockWeather } from '../sample/MockWeather';
import { WeatherOverviewScreen as ids } from '../weatherTestIds';
import { List } from './ForecastList';
import { SummaryCard } from './SummaryCard';
import { LoadingTab, NoWeather, TabContent } from './tabParts';

/** Asks which weather the user likes. */
const PreferencesBanner = () => {
  const dispatch = useAppDispatch();
  return (
    <PaperBanner
      testID={ids.SETTINGS_BANNER}
      description={t('tell_us')}
      imageSource={windPicture}
      firstActionLabel={t('dismiss')}
      onFirstActionPress={(hide) => {
        hide();
        dispatch(dismissWeatherBanner());
        dispatch(showModal(ModalType.WeatherBannerAlertModal));
      }}
      secondActionLabel={t('set_weather')}
      onSecondActionPress={() =>
        navigationUtils.navigate('WeatherPreferencesScreen', { referrer: 'Weather promotion banner' })
      }
    />
  );
};

/** Air, wind and rain of the next days. */
export const WeatherOverviewScreen = () => {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const rows = useSelector(getComposedMetData);
  const location = useSelector(getWeatherLocation, shallowEqual);
  const isOnline = useSelector(getIsInternetReachable);
  const isLoading = useSelector(getIsMetWeatherLoading);
  const isBannerDismissed = useSelector(getWeatherBannerDismissed);
  const units = {
    temperatureUnit: useSelector(getTemperatureUnitSetting),
    windUnit: useSelector(getWindUnitSetting),
  };
  // Before the first drawing, which would say that there is no weather.
  useLayoutEffect(() => {
    if (getIsInternetReachable(getState())) {
      dispatch(getWeatherMet(getWeatherLocation(getState())));
    } else {
      dialog(t('weather_offline_dialog_message'));
    }
  }, [dispatch, getState]);

  const days = useMemo(
    () =>
      groupByKey(
        (rows ?? []).map((row) => ({ ...row, day: getDayOfWeek(new Date(row.time).getDay(), i18n) })),
        'day',
      ),
    [rows],
  );
  if (isLoading && (isOnline || rows)) {
    return <LoadingTab testID={ids.PROGRESS_BAR} />;
  }
  if (!rows) {
    return <NoWeather />;
  }
  const [first] = rows;
  return (
    <TabContent>
      {isBannerDismissed ? null : <PreferencesBanner />}
      {first ? <SummaryCard weather={first} location={location} {...units} /> : null}
      <MockWeather />
      <List weather={days} location={location} {...units} />
    </TabContent>
  );
};
