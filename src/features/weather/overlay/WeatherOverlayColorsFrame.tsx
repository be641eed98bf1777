import { memo, useMemo } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsWide } from '@/core/deviceState/screen';
import { getTemperatureUnitSetting, getWindUnitSetting } from '@/core/settings/selectors';
import type { SpeedUnit, TemperatureUnit } from '@/core/settings/userSettings';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { grey30 } from '@/ui/legacyStyles/palette';
import { PaperText, weatherCardColors } from '@/ui/paper';
import { frame, type Legend, toNight } from './overlayLegend';
import { type OverlayType, OverlayTypes } from './overlayTypes';
import { useWeatherCardLook } from './weatherCardLook';
import { getOverlayType } from './weatherOverlayState';

const GRADIENT_WIDTH = 38;
export const HORIZONTAL_GRADIENT_HEIGHT = 30;
const TITLE_LINE_HEIGHT = 25;

/** White can't be read on the lightest colours of the rain. */
export const checkIfGreyNeeded = (type: OverlayType, label: number) =>
  type === OverlayTypes.PRECIPITATION && label <= 1 ? grey30 : undefined;

/** The values of a legend and their unit, in the user's units where there is a choice. */
const inUnits = ({ frameData, frameUnit }: Legend, wind: SpeedUnit, temperature: TemperatureUnit) => {
  if (Array.isArray(frameData) || typeof frameUnit === 'string') {
    return { labels: Array.isArray(frameData) ? frameData : [], unit: String(frameUnit) };
  }
  return {
    labels: 'C' in frameData ? frameData[temperature] : frameData[wind],
    unit: t('C' in frameUnit ? frameUnit[temperature] : frameUnit[wind]),
  };
};

const gradient = (
  direction: 'bottom' | 'right',
  colors: readonly string[],
  locations: readonly number[],
) => ({
  [Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage']:
    `linear-gradient(to ${direction}, ${colors.map((color, index) => `${color} ${(locations[index] ?? 0) * 100}%`).join(', ')})`,
});

/** What the colours of the weather on the chart mean: upright on an upright phone, else lying. */
export const WeatherOverlayColorsFrame = memo(function WeatherOverlayColorsFrame({
  containerStyle,
}: {
  /** Of the upright one. */
  containerStyle?: StyleProp<ViewStyle>;
}) {
  const type = useSelector(getOverlayType);
  const windUnit = useSelector(getWindUnitSetting);
  const temperatureUnit = useSelector(getTemperatureUnitSetting);
  const isWide = useSelector(getIsWide);
  const { dark } = useGorlinTheme().theme;
  const look = useWeatherCardLook();
  const { locations, horizontalLocations, frameStyles } = frame[type];
  const colors = dark ? frame[type].colors.map(toNight) : frame[type].colors;
  const { labels, unit } = useMemo(
    () => inUnits(frame[type], windUnit, temperatureUnit),
    [type, windUnit, temperatureUnit],
  );
  const label = (value: number) => (
    <PaperText
      key={value}
      style={[
        styles.label,
        isWide ? styles.lyingLabel : styles.uprightLabel,
        look.text,
        !dark && { color: checkIfGreyNeeded(type, value) ?? 'white' },
      ]}
    >
      {value}
    </PaperText>
  );
  const unitText = <PaperText style={[styles.unitText, look.text]}>{unit}</PaperText>;

  return isWide ? (
    <View style={styles.lying}>
      <View style={[styles.unit, dark && look.caption, styles.lyingUnit]}>{unitText}</View>
      <View
        style={[
          styles.lyingBar,
          frameStyles.horizontalGradient,
          gradient('right', colors.toReversed(), horizontalLocations),
        ]}
      >
        {labels.toReversed().map(label)}
      </View>
    </View>
  ) : (
    <View style={[styles.upright, containerStyle]}>
      <View style={[styles.uprightBar, frameStyles.gradient, gradient('bottom', colors, locations)]}>
        {labels.map(label)}
      </View>
      <View style={[styles.unit, dark && look.caption, styles.uprightUnit]}>{unitText}</View>
    </View>
  );
});

const styles = StyleSheet.create({
  upright: { position: 'absolute', left: 0, bottom: 10, width: GRADIENT_WIDTH, pointerEvents: 'none' },
  uprightBar: { borderTopRightRadius: 3 },
  lying: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    borderTopLeftRadius: 10,
    pointerEvents: 'none',
  },
  lyingBar: { height: HORIZONTAL_GRADIENT_HEIGHT, flexDirection: 'row', paddingTop: 7 },
  label: {
    fontSize: 12,
    fontWeight: 'bold',
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.75)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 3,
  },
  uprightLabel: {
    width: GRADIENT_WIDTH,
    height: TITLE_LINE_HEIGHT,
    lineHeight: TITLE_LINE_HEIGHT,
    marginTop: 6,
  },
  lyingLabel: { marginHorizontal: 10, lineHeight: 16 },
  unit: { alignItems: 'center', justifyContent: 'center', backgroundColor: weatherCardColors.charcoal },
  uprightUnit: { height: TITLE_LINE_HEIGHT, borderBottomRightRadius: 3 },
  lyingUnit: { width: 35, height: HORIZONTAL_GRADIENT_HEIGHT, borderTopLeftRadius: 3 },
  unitText: { fontSize: 10, fontWeight: '700' },
});
