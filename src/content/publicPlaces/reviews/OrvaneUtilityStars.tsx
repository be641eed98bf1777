import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MAX_STAR_COUNT } from '@/core/config';
import { GorlinIcon, GorlinIcons, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { formatNumber } from '@/measures/readable';

interface Props {
  /** A text may come from where the average was rounded. */
  count?: number | string;
  size?: number;
  /** For every star. */
  color?: string;
  /** Of each star. */
  style?: StyleProp<ViewStyle>;
  showUnselected?: boolean;
  fullWidth?: boolean;
  /** Told the number of the star, from 1. */
  onPress?: (star: number) => void;
}

/** Nobody expects a missing sliver in a place that all love. */
const ALL = 4.9;

const starsOf = (value: number) => ({
  full: value >= ALL ? MAX_STAR_COUNT : Math.floor(value),
  hasHalf: Math.round(2 * value) / 2 !== Math.floor(value),
});

/** A rating, to look at or to give. */
export const OrvaneUtilityStars = memo(function OrvaneUtilityStars({
  count = 0,
  size = 16,
  color,
  style = styles.star,
  showUnselected = false,
  fullWidth = false,
  onPress,
}: Props) {
  const { on, strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const value = Number(count) || 0;
  const { full, hasHalf } = starsOf(value);
  const glyphs = Array.from({ length: MAX_STAR_COUNT }, (_, index) => {
    if (index < full) {
      return { name: GorlinIcons.RateFull, color: color ?? on };
    }
    if (index === full && hasHalf) {
      return { name: showUnselected ? GorlinIcons.RateNone : GorlinIcons.RateHalf, color: color ?? on };
    }
    // Much fainter than the others: in the sun, three stars have to look like three.
    return { name: GorlinIcons.RateFull, color: color ?? strokeOn };
  }).slice(0, showUnselected ? MAX_STAR_COUNT : full + (hasHalf ? 1 : 0));
  const row = [styles.row, fullWidth && styles.spread];
  return onPress ? (
    <View style={row}>
      {glyphs.map((glyph, index) => (
        <TouchSurface
          // biome-ignore lint/suspicious/noArrayIndexKey: stars have nothing but their place
          key={index}
          style={style}
          accessibilityLabel={`${index + 1}/${MAX_STAR_COUNT}`}
          onPress={() => onPress(index + 1)}
        >
          <GorlinIcon size={size} {...glyph} />
        </TouchSurface>
      ))}
    </View>
  ) : (
    <View role="img" accessibilityLabel={`${formatNumber(value)}/${MAX_STAR_COUNT}`} style={row}>
      {glyphs.map((glyph, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: stars have nothing but their place
        <View key={index} style={style}>
          <GorlinIcon size={size} {...glyph} />
        </View>
      ))}
    </View>
  );
});

interface ScoreProps {
  score?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** "4.5/5", beside its stars. */
export const RatingWithScore = memo(function RatingWithScore({ score = 0, containerStyle }: ScoreProps) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[styles.row, containerStyle]}>
      <OrvaneUtilityStars count={score} size={18} showUnselected />
      <GorlinText variant={TextVariant.Label2} color={subOn}>
        {`${formatNumber(score)}/${MAX_STAR_COUNT}`}
      </GorlinText>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  spread: { justifyContent: 'space-between' },
  star: { marginRight: 5 },
});
