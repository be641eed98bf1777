import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SpeedUnit, TemperatureUnit } from '@/core/settings/userSettings';
import { GorlinIcon, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { useDrawingStyle } from '@/design/theme/usePictureStyle';
import { i18n, t } from '@/i18n/texts';
import { getFirstLetterOfDay, getReadableTime, isToday } from '@/measures/readable';
import { getConvertedSpeed } from '@/measures/units';
import type { TermForecastItem } from '../forecast/termForecast';
import { calculateMoonPhase } from '../sky/moonPhase';
import { DirectionArrow, SkyPicture, Temperature } from '../sky/signParts';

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
      <View style={[styles.image, useDrawingStyle()]} accessible role="img" aria-label={t(label)}>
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
  const moment = index === 0 ? t('now_short') : getReadableTime(time);
  const day = isToday(time) ? t('today_short') : getFirstLetterOfDay(time, i18n);
  return (
    <View style={[styles.column, { backgroundColor: (index === 0 ? Background : UI1Default).surface }]}>
      <GorlinText variant={TextVariant.Label1Bold} numberOfLines={1}>
        {shortTermForecast ? moment : day}
      </GorlinText>
      {showMoonPhases ? (
        <Moon time={time} />
      ) : (
        <>
          <SkyPicture symbol={weatherType} size={IMAGE_SIZE} style={styles.image} />
          {temperature === undefined ? (
            <GorlinText variant={TextVariant.Label2}>–</GorlinText>
          ) : (
            <Temperature variant={TextVariant.Label2} celsius={temperature} unit={temperatureUnit} />
          )}
        </>
      )}
      <DirectionArrow of="wind" from={windDirection} size={25} style={styles.wind} />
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
  column: {
    width: 60,
    flexShrink: 1,
    height: 250,
    marginTop: 10,
    paddingTop: 10,
    borderRadius: 8,
    alignItems: 'center',
  },
  image: { marginVertical: 16 },
  wind: { marginVertical: 12 },
  speed: { textAlign: 'center' },
});
