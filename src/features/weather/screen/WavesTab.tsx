import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getTemperatureUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import type { TemperatureUnit, VerticalUnit } from '@/core/settings/userSettings';
import { i18n, t } from '@/i18n/texts';
import {
  getDayTimeSummary,
  getTemperatureUnit,
  getUnitAbbreviation,
  getWaveStateString,
} from '@/measures/readable';
import { ONE_MINUTE_IN_MILLISECONDS } from '@/measures/time';
import { getConvertedHeight, getConvertedTemperature } from '@/measures/units';
import { PaperIcon, PaperText, useForceUpdateInterval } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { SummaryCard as cardIds, WeatherWavesScreen as ids } from '@/ui/testIds/weather';
import {
  appendDayNameToWaves,
  findWaves,
  getStationLocation,
  type WaveSlot,
} from '../forecast/marineForecast';
import { getIsWeatherWorldOnlineLoading } from '../forecast/weatherState';
import { getWeatherWorldOnlineData } from '../forecast/weatherViews';
import { getDirectionIconStyle, getTemperatureColor } from '../sky/signs';
import { OrvaneNearbyTextWidget } from './PlaceLine';
import {
  BlankScreen,
  DaySection,
  Fact,
  ForecastRow,
  LargeValue,
  LoadingTab,
  TabContent,
  WeatherCard,
} from './tabParts';

interface Units {
  temperatureUnit: TemperatureUnit;
  verticalUnits: VerticalUnit;
}

/** Numbers come as texts; in metres they are shown as they came. */
const heightIn = (metres: string, unit: VerticalUnit) =>
  unit === 'meters' ? metres : getConvertedHeight(Number(metres), unit);
const secondsOf = ({ swellPeriod }: WaveSlot) => `${swellPeriod}${t('s')}`;

interface SummaryProps extends Units {
  now: Date;
  slot: WaveSlot;
  location: [longitude: string, latitude: string];
}

/** The waves of the present hours. */
const SummaryCard = ({ now, slot, location, temperatureUnit, verticalUnits }: SummaryProps) => {
  const { swellDirection, waterTemperature } = slot;
  return (
    <WeatherCard testID={ids.SUMMARY_CARD}>
      <PaperText style={styles.sea}>{getWaveStateString(Number(slot.sigHeight), i18n)}</PaperText>
      <PaperText>{getDayTimeSummary(now.getDay(), now.getHours(), now.getMinutes(), i18n)}</PaperText>
      <OrvaneNearbyTextWidget
        coordinates={[Number(location[0]), Number(location[1])]}
        testID={cardIds.NAME_SUMMARY_CARD}
      />
      <LargeValue value={heightIn(slot.sigHeight, verticalUnits)} unit={t(verticalUnits)} />
      <Fact label={t('waves_period')}>
        <PaperText>{secondsOf(slot)}</PaperText>
      </Fact>
      {swellDirection === null ? null : (
        <Fact label={t('wave_direction')}>
          <PaperText>{`${swellDirection}${t('wave_direction_unit')}`}</PaperText>
        </Fact>
      )}
      {waterTemperature === undefined ? null : (
        <Fact label={t('water_temperature')}>
          <PaperText>{temperatureText(waterTemperature, temperatureUnit)}</PaperText>
        </Fact>
      )}
    </WeatherCard>
  );
};

const temperatureText = (celsius: string, unit: TemperatureUnit) =>
  `${getConvertedTemperature(Number(celsius), unit)} ${getTemperatureUnit(unit, i18n)}`;

const ListItem = ({ slot, temperatureUnit, verticalUnits }: Units & { slot: WaveSlot }) => {
  const theme = useComposedTheme();
  const shown = getConvertedTemperature(Number(slot.temperature), temperatureUnit);
  const height = `${heightIn(slot.swellHeight, verticalUnits)} ${getUnitAbbreviation(verticalUnits, i18n)}`;
  return (
    <ForecastRow>
      <PaperText style={styles.column}>{slot.time}</PaperText>
      <PaperText style={[styles.column, { color: getTemperatureColor(shown, theme) }]}>
        {temperatureText(slot.temperature, temperatureUnit)}
      </PaperText>
      <View style={[styles.arrow, getDirectionIconStyle(slot.swellDirection)]}>
        {slot.swellDirection === null ? null : <PaperIcon name="trending-neutral" />}
      </View>
      <PaperText style={[styles.column, styles.swell]}>{`${height} (${secondsOf(slot)})`}</PaperText>
    </ForecastRow>
  );
};

/** The waves of the next days, six hours in a row. */
export const WeatherWavesScreen = () => {
  const weather = useSelector(getWeatherWorldOnlineData);
  const units = {
    temperatureUnit: useSelector(getTemperatureUnitSetting),
    verticalUnits: useSelector(getVerticalUnitsSetting),
  };
  useForceUpdateInterval(ONE_MINUTE_IN_MILLISECONDS);
  if (useSelector(getIsWeatherWorldOnlineLoading)) {
    return <LoadingTab testID={ids.PROGRESS_BAR} />;
  }
  const days = appendDayNameToWaves(weather, i18n) ?? [];
  const location = getStationLocation(weather);
  if (days.length === 0 || !location) {
    return <BlankScreen />;
  }
  const now = new Date();
  const present = findWaves(days, now);
  return (
    <TabContent>
      {present ? <SummaryCard now={now} slot={present} location={location} {...units} /> : null}
      {days.map(({ day, date, interval }) => (
        <DaySection key={date} name={day} testID={computeTestID(ids.WAVES_LIST, day)}>
          {interval.map((slot) => (
            <ListItem key={slot.time} slot={slot} {...units} />
          ))}
        </DaySection>
      ))}
    </TabContent>
  );
};

const styles = StyleSheet.create({
  sea: { fontSize: 20 },
  column: { flex: 1 },
  arrow: { width: 24 },
  swell: { flex: 1.5, textAlign: 'right' },
});
