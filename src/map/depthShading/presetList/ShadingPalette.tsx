import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DefaultPaletteColors } from '@/chart/depthShading/paletteColors';
import type { DepthColorData, VerticalUnit } from '@/core/settings/userSettings';
import { t } from '@/i18n/texts';
import { PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { whiteEdges } from './whiteEdges';

interface Props {
  /** Without them, the colours that the chart has by itself. */
  depthColorsData?: readonly DepthColorData[];
  verticalUnits: VerticalUnit;
  containerStyle?: StyleProp<ViewStyle>;
}

const STANDARD = Object.values(DefaultPaletteColors).map((color) => ({ color, range: [] }));

/** More labels may not fit beside each other. Cut off, they would tell of other depths, so they go on in a second line. */
const MOST_IN_ONE_LINE = 4;

/** The colours of the depths beside each other, with their depths above them. */
export const ShadingPalette = ({ depthColorsData, verticalUnits, containerStyle }: Props) => {
  const { dark, colors } = useComposedTheme();
  const bands: readonly { color: string; range: readonly number[] }[] = depthColorsData ?? STANDARD;
  const hyphen = bands.length > MOST_IN_ONE_LINE ? '-\u200B' : '-';
  return (
    <View style={[styles.strip, containerStyle]}>
      {bands.map(({ color, range }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a band is its place in the strip
        <View key={index} style={styles.band}>
          {range.length > 0 ? (
            <PaperText numberOfLines={2} style={styles.range}>
              {range.join(hyphen) + t(`unit_abbreviation_${verticalUnits}`)}
            </PaperText>
          ) : null}
          <View
            style={[
              styles.swatch,
              dark && styles.atNight,
              { backgroundColor: color, borderColor: colors.border },
              whiteEdges(color, bands[index - 1]?.color, bands[index + 1]?.color),
            ]}
          />
        </View>
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'flex-end', minHeight: 34 },
  band: { flex: 1 },
  range: { fontSize: 12, textAlign: 'center' },
  swatch: { height: 23 },
  // The chart's colours are dimmed then, too.
  atNight: { opacity: 0.4 },
});
