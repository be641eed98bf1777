import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PaperText } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';

interface Props {
  title: string;
  subtitle: string;
  isRight?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Of every other day. At night its usual grey would drown the text. */
export const useStripeColor = () => {
  const { dark, colors } = useComposedTheme();
  return dark ? colors.backgroundDark : colors.disabled;
};

/** A day on a strip. */
export const DayCardView = ({ title, subtitle, isRight = false, style }: Props) => {
  const { background, textSecondary } = useComposedTheme().colors;
  const side = isRight && styles.right;
  return (
    <View style={[styles.card, { backgroundColor: background }, style]}>
      <PaperText numberOfLines={1} style={[styles.text, side]}>
        {title.toUpperCase()}
      </PaperText>
      <PaperText numberOfLines={1} style={[styles.text, { color: textSecondary }, side]}>
        {subtitle}
      </PaperText>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { height: '100%', paddingHorizontal: 15, justifyContent: 'center' },
  text: { fontSize: 15, fontWeight: '500' },
  right: { textAlign: 'right' },
});
