import type { ComponentProps } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { TemperatureUnit } from '@/core/settings/userSettings';
import { GorlinIcon, GorlinIcons, GorlinSvg, GorlinText } from '@/design';
import { useDrawingStyle } from '@/design/theme/usePictureStyle';
import { i18n, t } from '@/i18n/texts';
import { getTemperatureUnit } from '@/measures/readable';
import { getConvertedTemperature } from '@/measures/units';
import { PaperIcon } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getDirectionIconStyle, getTemperatureColorGorlin } from './signs';
import { getWeatherLabel, getWeatherTypeImage } from './weatherSymbols';

// The signs of a forecast, each with its words for those who can't see it.

interface SkyProps {
  /** The number of the forecast's symbol. */
  symbol?: number;
  size: number;
  style?: StyleProp<ViewStyle>;
}

export const SkyPicture = ({ symbol, size, style }: SkyProps) => (
  <View accessible role="img" aria-label={t(getWeatherLabel(symbol))} style={[style, useDrawingStyle()]}>
    <GorlinSvg xmlSvgSrc={getWeatherTypeImage(symbol)} size={size} />
  </View>
);

interface ArrowProps {
  of: 'wind' | 'waves';
  /** Degrees. Nothing is drawn where nobody knows them. */
  from?: number | null;
  size: number;
  style?: StyleProp<ViewStyle>;
}

/** Flies with the wind or the waves. */
export const DirectionArrow = ({ of, from, size, style }: ArrowProps) => {
  if (from === undefined || from === null) {
    return <View style={[{ width: size, height: size }, style]} />;
  }
  const label = t(of === 'wind' ? 'wind_from' : 'waves_from', { degrees: Math.round(from) });
  return (
    <View accessible role="img" aria-label={label} style={[style, getDirectionIconStyle(from)]}>
      {of === 'wind' ? (
        <GorlinIcon name={GorlinIcons.WindWesterly} size={size} />
      ) : (
        <PaperIcon name="trending-neutral" size={size} />
      )}
    </View>
  );
};

interface TemperatureProps extends Omit<ComponentProps<typeof GorlinText>, 'color' | 'children'> {
  celsius: number;
  unit: TemperatureUnit;
}

/** Warm or freezing, by the number that is shown: equal ones look alike. */
export const Temperature = ({ celsius, unit, ...text }: TemperatureProps) => {
  const shown = getConvertedTemperature(celsius, unit);
  const aboveFreezing = unit === 'F' ? shown - 32 : shown;
  return (
    <GorlinText {...text} color={getTemperatureColorGorlin(aboveFreezing, useComposedTheme())}>
      {`${shown} ${getTemperatureUnit(unit, i18n)}`}
    </GorlinText>
  );
};
