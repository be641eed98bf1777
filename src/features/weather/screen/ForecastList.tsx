import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { GorlinText } from '@/design';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { getTimeIntervalString } from '@/measures/readable';
import { getConvertedSpeed } from '@/measures/units';
import { computeTestID } from '@/ui/testIds/computeTestID';
import type { WeatherInterval } from '../forecast/metForecast';
import { calculateMoonPhase } from '../sky/moonPhase';
import { DirectionArrow, SkyPicture, Temperature } from '../sky/signParts';
import { WeatherOverviewScreen as ids } from '../weatherTestIds';
import { MoonPicture } from './MoonPicture';
import type { Units } from './SummaryCard';
import { DaySection, ForecastRow } from './tabParts';

const hourOf = (time: string) => new Date(time).getHours();

const ListItemWidget = memo(function ListItemWidget({
  weather: { interval, weatherType, temperature, precipitation, windDirection, windSpeed },
  temperatureUnit,
  windUnit,
}: Units & { weather: WeatherInterval }) {
  const [start, end] = interval;
  return (
    <ForecastRow>
      <GorlinText style={styles.hours}>{getTimeIntervalString([hourOf(start), hourOf(end)])}</GorlinText>
      <SkyPicture symbol={weatherType} size={32} />
      <Temperature
        numberOfLines={1}
        style={styles.temperature}
        celsius={temperature}
        unit={temperatureUnit}
      />
      <GorlinText numberOfLines={1} style={styles.rain}>
        {`${precipitation.toFixed(1)} ${t('mm')}`}
      </GorlinText>
      <DirectionArrow of="wind" from={windDirection} size={20} />
      <GorlinText numberOfLines={1} style={styles.wind}>
        {`${Math.round(getConvertedSpeed(windSpeed, windUnit))} ${t(windUnit)}`}
      </GorlinText>
    </ForecastRow>
  );
});

interface Props extends Units {
  /** The hours of each day, by its name. */
  weather: ReadonlyMap<string, readonly WeatherInterval[]>;
  location: Position;
}

/** The days of the forecast, one under the other. */
export const List = memo(function List({ weather, location, ...units }: Props) {
  return [...weather].map(([day, rows]) => {
    const moon = calculateMoonPhase(new Date(rows[0]?.time ?? 0));
    return (
      <DaySection
        key={day}
        name={day}
        testID={computeTestID(ids.OVERVIEW_LIST, day)}
        more={
          <>
            <MoonPicture image={moon.image} size={20} location={location} testID={ids.MOON_PHASE_ICON_LIST} />
            <GorlinText testID={ids.MOON_PHASE_DATA_LABEL_LIST}>
              {`${t(moon.label)}, ${moon.illumination}%`}
            </GorlinText>
          </>
        }
      >
        {rows.map((row) => (
          <ListItemWidget key={row.time} weather={row} {...units} />
        ))}
      </DaySection>
    );
  });
});

const styles = StyleSheet.create({
  hours: { width: 50 },
  // Shares of what the row has left, after the longest values: none may take a second line on a narrow phone.
  temperature: { flex: 5, textAlign: 'right' },
  rain: { flex: 7, textAlign: 'right' },
  wind: { flex: 6, textAlign: 'right' },
});
