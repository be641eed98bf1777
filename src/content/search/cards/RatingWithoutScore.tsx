import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, GorlinIcons, type GorlinIconsType, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { formatNumber } from '@/measures/readable';

/** From a quarter on a half star counts, from three quarters a whole one. */
const starOf = (part: number): GorlinIconsType => {
  if (part >= 0.75) {
    return GorlinIcons.RateFull;
  }
  return part >= 0.25 ? GorlinIcons.RateHalf : GorlinIcons.RateNone;
};

interface Props {
  score: number;
  max?: number;
  color?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A row of stars. */
export const RatingWithoutScore = ({ score, max = 5, color, containerStyle }: Props) => {
  const { theme } = useGorlinTheme();
  const ink = color ?? markColor(theme, 'WarningDefault');
  return (
    <View accessibilityLabel={`${formatNumber(score)} / ${max}`} style={[styles.row, containerStyle]}>
      {Array.from({ length: max }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: stars have nothing but their place
        <GorlinIcon key={index} name={starOf(score - index)} size={18} color={ink} />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
