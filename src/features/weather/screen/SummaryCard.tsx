import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SpeedUnit, TemperatureUnit } from '@/core/settings/userSettings';
import { GorlinSvg, GorlinText } from '@/design';
import { weatherDrawings } from '@/design/icons/drawings/weather';
import { useDrawingStyle } from '@/design/theme/usePictureStyle';
import { i18n, t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { getDayTimeSummary, getTemperatureUnit } from '@/measures/readable';
import { getConvertedSpeed, getConvertedTemperature } from '@/measures/units';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import type { WeatherInterval } from '../forecast/metForecast';
import { calculateMoonPhase } from '../sky/moonPhase';
import { SkyPicture } from '../sky/signParts';
import { getWeatherLabel } from '../sky/weatherSymbols';
import { SummaryCard as cardIds, WeatherOverviewScreen as ids } from '../weatherTestIds';
import { MoonPicture } from './MoonPicture';
import { OrvaneNearbyTextWidget } from './PlaceLine';
import { Fact, LargeValue, WeatherCard } from './tabParts';

export interface Units {
  temperatureUnit: TemperatureUnit;
  windUnit: SpeedUnit;
}

const Picture = ({ xml }: { xml: string }) => (
  <View style={useDrawingStyle()}>
    <GorlinSvg xmlSvgSrc={xml} size={32} />
  </View>
);

/** The weather of the next hours. */
export const SummaryCard = memo(function SummaryCard({
  weather: { time, temperature, weatherType, precipitation, windSpeed },
  location,
  temperatureUnit,
  windUnit,
}: Units & { weather: WeatherInterval; location: Position }) {
  const { textSecondary } = useComposedTheme().colors;
  const date = new Date(time);
  const moon = calculateMoonPhase(date);
  const moment = getDayTimeSummary(date.getDay(), date.getHours(), date.getMinutes(), i18n);
  return (
    <WeatherCard testID={ids.SUMMARY_CARD}>
      <OrvaneNearbyTextWidget
        coordinates={location}
        style={styles.place}
        testID={cardIds.NAME_SUMMARY_CARD}
      />
      <GorlinText
        style={{ color: textSecondary }}
      >{`${moment}, ${t(getWeatherLabel(weatherType))}`}</GorlinText>
      <LargeValue
        value={getConvertedTemperature(temperature, temperatureUnit)}
        unit={getTemperatureUnit(temperatureUnit, i18n)}
      >
        <View style={styles.sky}>
          <SkyPicture symbol={weatherType} size={72} />
        </View>
      </LargeValue>
      <Fact label={t('precipitation')} picture={<Picture xml={weatherDrawings.weather_snow_rain} />}>
        <GorlinText>{`${precipitation} ${t('mm')}`}</GorlinText>
      </Fact>
      <Fact label={t('wind')} picture={<Picture xml={weatherDrawings.weather_wind} />}>
        <GorlinText>{`${Math.round(getConvertedSpeed(windSpeed, windUnit))} ${t(windUnit)}`}</GorlinText>
      </Fact>
      <Fact
        label={t('moon_phase')}
        picture={
          <MoonPicture image={moon.image} size={32} location={location} testID={ids.MOON_PHASE_ICON} />
        }
      >
        <View style={styles.moon} testID={ids.MOON_PHASE_DATA}>
          <GorlinText>{`${moon.illumination}%`}</GorlinText>
          <GorlinText style={styles.phase}>{t(moon.label)}</GorlinText>
        </View>
      </Fact>
    </WeatherCard>
  );
});

const styles = StyleSheet.create({
  place: { fontSize: 20 },
  sky: { flexGrow: 1, alignItems: 'flex-end' },
  moon: { alignItems: 'flex-end' },
  phase: { textAlign: 'right' },
});
