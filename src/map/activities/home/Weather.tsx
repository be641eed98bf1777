import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { isBrivelApp } from '@/core/config/edition';
import { getValidLocation } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { GorlinTabs } from '@/design';
import { WeatherForecastCard } from '@/features/weather/card/WeatherForecastCard';
import { callGetLocationMetaData } from '@/features/weather/locationMetaData';
import { t } from '@/i18n/texts';
import { MenuSection } from './MenuSection';

/** The city where the boat is when the card appears, or when its position comes. */
const useCity = () => {
  const { getState } = useStore<RootState>();
  const hasPosition = useSelector((state: RootState) => getValidLocation(state) !== null);
  const [city, setCity] = useState('');
  useEffect(() => {
    const position = hasPosition && getValidLocation(getState());
    if (position) {
      callGetLocationMetaData(position).then(
        (place) => setCity(place?.address?.city ?? ''),
        dispatchCatchError,
      );
    }
  }, [getState, hasPosition]);
  return city;
};

const MOON = 1;

/** The days ahead. One brand's anglers look at the moon as well. */
export const Weather = () => {
  const locationName = useCity();
  const [tab, setTab] = useState(0);
  const hasMoon = isBrivelApp();
  return (
    <MenuSection title={t(hasMoon ? 'weather_and_moonphase' : 'long_term_forecast')} noHorizontalPadding>
      {hasMoon ? (
        <GorlinTabs items={[t('weather_word'), t('moon_phase_word')]} selectedIndex={tab} onChange={setTab} />
      ) : null}
      <View style={styles.forecast}>
        <WeatherForecastCard
          showTitle={false}
          ignoreSelectedPlace
          withAutoUpdate
          withPadding={false}
          showMoonPhases={tab === MOON}
          locationName={locationName}
        />
      </View>
    </MenuSection>
  );
};

const styles = StyleSheet.create({ forecast: { paddingHorizontal: 8 } });
