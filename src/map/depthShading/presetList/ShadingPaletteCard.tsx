import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DefaultPaletteColors } from '@/chart/depthShading/depthShading';
import { readableDepth } from '@/core/settings/depthPresets';
import type { DepthColorData, VerticalUnit } from '@/core/settings/userSettings';
import { FOR_FINGERS, holdsControls, namesSurface } from '@/design/touch/holdsControls';
import { t } from '@/i18n/texts';
import { PaperIcon, PaperRadioButton, PaperText, PaperTouchableOpacity, PaperView } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { whiteEdges } from './whiteEdges';

interface PaletteProps {
  /** Without them, the colours that the chart has by itself. */
  depthColorsData?: readonly DepthColorData[];
  verticalUnits: VerticalUnit;
  containerStyle?: StyleProp<ViewStyle>;
}

const STANDARD = Object.values(DefaultPaletteColors).map((color) => ({ color, range: [] }));

/** More labels may not fit beside each other. Cut off, they would tell of other depths, so they go on in a second line. */
const MOST_IN_ONE_LINE = 4;

/** The colours of the depths beside each other, with their depths above them. */
export const ShadingPalette = ({ depthColorsData, verticalUnits, containerStyle }: PaletteProps) => {
  const { dark, colors } = useComposedTheme();
  const bands: readonly { color: string; range: readonly number[] }[] = depthColorsData ?? STANDARD;
  const hyphen = bands.length > MOST_IN_ONE_LINE ? '-\u200B' : '-';
  return (
    <View style={[paletteStyles.strip, containerStyle]}>
      {bands.map(({ color, range }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a band is its place in the strip
        <View key={index} style={paletteStyles.band}>
          {range.length > 0 ? (
            <PaperText numberOfLines={2} style={paletteStyles.range}>
              {range.map(readableDepth).join(hyphen) + t(`unit_abbreviation_${verticalUnits}`)}
            </PaperText>
          ) : null}
          <View
            style={[
              paletteStyles.swatch,
              dark && paletteStyles.atNight,
              { backgroundColor: color, borderColor: colors.border },
              whiteEdges(color, bands[index - 1]?.color, bands[index + 1]?.color),
            ]}
          />
        </View>
      ))}
    </View>
  );
};

const paletteStyles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'flex-end', minHeight: 34 },
  band: { flex: 1 },
  range: { fontSize: 12, textAlign: 'center' },
  swatch: { height: 23 },
  // The chart's colours are dimmed then, too.
  atNight: { opacity: 0.4 },
});

interface Props {
  title: string;
  /** Beside the title. */
  desc?: string;
  depthColorsData?: readonly DepthColorData[];
  verticalUnits: VerticalUnit;
  onPress?: () => void;
  /** Called instead of the other by a press on the left, where the radio button is. */
  onFirstAreaPress?: () => void;
  /** Begins with a radio button of the group around the card. */
  radioButtonValue?: string;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** One way to shade the depths: its name, and its colours below. */
export const ShadingPaletteCard = ({
  title,
  desc,
  depthColorsData,
  verticalUnits,
  onPress,
  onFirstAreaPress,
  radioButtonValue,
  disabled = false,
  containerStyle,
  testID,
}: Props) => {
  const { textSecondary } = useComposedTheme().colors;
  return (
    <PaperView style={[containerStyle, disabled && styles.disabled]}>
      <PaperTouchableOpacity
        {...holdsControls}
        accessibilityLabel={desc ? `${title}, ${desc}` : title}
        disabled={disabled || !onPress}
        onPress={onPress}
        testID={testID}
        style={styles.card}
      >
        <View style={styles.titleRow}>
          {radioButtonValue === undefined ? null : (
            <PaperRadioButton value={radioButtonValue} disabled={disabled} accessibilityLabel={title} />
          )}
          <PaperText {...namesSurface} numberOfLines={1} style={styles.title}>
            {title}
          </PaperText>
          <PaperText numberOfLines={1} style={[styles.desc, { color: textSecondary }]}>
            {desc}
          </PaperText>
          <PaperIcon name="chevron-right" color={textSecondary} style={styles.chevron} />
        </View>
        <ShadingPalette depthColorsData={depthColorsData} verticalUnits={verticalUnits} />
      </PaperTouchableOpacity>
      {onFirstAreaPress ? (
        <PaperTouchableOpacity
          {...FOR_FINGERS}
          disabled={disabled}
          onPress={onFirstAreaPress}
          style={styles.firstArea}
        />
      ) : null}
    </PaperView>
  );
};

const styles = StyleSheet.create({
  disabled: { opacity: 0.2 },
  card: { paddingHorizontal: 16, paddingVertical: 12, gap: 8 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 24 },
  title: { flexShrink: 1, fontSize: 16 },
  desc: { flex: 1 },
  // A long name takes no room from it.
  chevron: { flexShrink: 0 },
  firstArea: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 70 },
});
