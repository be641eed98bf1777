import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SpeedUnit, TemperatureUnit } from '@/core/settings/userSettings';
import { GorlinIcon, GorlinIcons, GorlinSvg, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getFirstLetterOfDay, getReadableTime, getTemperatureUnit } from '@/measures/readable';
import { getConvertedSpeed, getConvertedTemperature } from '@/measures/units';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import type { TermForecastItem } from '../forecast/termForecast';
import { calculateMoonPhase } from '../sky/moonPhase';
import { getDirectionIconStyle, getTemperatureColorGorlin } from '../sky/signs';
import { getWeatherLabel, getWeatherTypeImage } from '../sky/weatherSymbols';

interface Props {
  dateWeatherData: TermForecastItem;
  /** In its row. */
  index: number;
  shortTermForecast: boolean;
  showMoonPhases: boolean;
  windUnit: SpeedUnit;
  temperatureUnit: TemperatureUnit;
}

const IMAGE_SIZE = 44;

const Moon = ({ time }: { time: string }) => {
  const { Base } = useGorlinTheme().theme.gorlinChips;
  const { image, illumination, label } = calculateMoonPhase(new Date(time));
  return (
    <>
      <View style={styles.image} accessible role="img" aria-label={t(label)}>
        <GorlinIcon name={image} size={IMAGE_SIZE} />
      </View>
      <GorlinText variant={TextVariant.Label2} color={Base.on}>
        {illumination}
        <GorlinText variant={TextVariant.Label2} color={Base.subOn}>
          %
        </GorlinText>
      </GorlinText>
    </>
  );
};

type SkyProps = Pick<TermForecastItem, 'temperature' | 'weatherType'> & Pick<Props, 'temperatureUnit'>;

const Sky = ({ temperature, weatherType, temperatureUnit }: SkyProps) => {
  const theme = useComposedTheme();
  return (
    <>
      <View style={styles.image} accessible role="img" aria-label={t(getWeatherLabel(weatherType))}>
        <GorlinSvg xmlSvgSrc={getWeatherTypeImage(weatherType)} size={IMAGE_SIZE} />
      </View>
      <GorlinText
        variant={TextVariant.Label2}
        color={temperature === undefined ? undefined : getTemperatureColorGorlin(temperature, theme)}
      >
        {temperature === undefined
          ? '–'
          : `${getConvertedTemperature(temperature, temperatureUnit)} ${getTemperatureUnit(temperatureUnit, i18n)}`}
      </GorlinText>
    </>
  );
};

/** The weather of a moment or of a day, from its name down to its wind. */
export const OrvaneActivityBottomSheetPlanWeatherCardItem = memo(function ForecastColumn({
  dateWeatherData: { time, temperature, weatherType, windSpeed, windDirection },
  index,
  shortTermForecast,
  showMoonPhases,
  windUnit,
  temperatureUnit,
}: Props) {
  const { Background, UI1Default } = useGorlinTheme().theme.gorlinChips;
  const moment = index === 0 ? t('now') : getReadableTime(time);
  return (
    <View style={[styles.column, { backgroundColor: (index === 0 ? Background : UI1Default).surface }]}>
      <GorlinText variant={TextVariant.Label1Bold} numberOfLines={1}>
        {shortTermForecast ? moment : getFirstLetterOfDay(time, i18n)}
      </GorlinText>
      {showMoonPhases ? (
        <Moon time={time} />
      ) : (
        <Sky temperature={temperature} weatherType={weatherType} temperatureUnit={temperatureUnit} />
      )}
      <View style={[styles.wind, getDirectionIconStyle(windDirection)]}>
        <GorlinIcon name={GorlinIcons.WindWesterly} size={25} />
      </View>
      <GorlinText variant={TextVariant.Label2} style={styles.speed}>
        <GorlinText variant={TextVariant.Label1Bold}>
          {windSpeed === undefined ? '–' : Math.round(getConvertedSpeed(windSpeed, windUnit))}
        </GorlinText>
        {`\n${t(windUnit)}`}
      </GorlinText>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { width: 60, height: 250, marginTop: 10, paddingTop: 10, borderRadius: 8, alignItems: 'center' },
  image: { marginVertical: 16 },
  wind: { marginVertical: 12 },
  speed: { textAlign: 'center' },
});
