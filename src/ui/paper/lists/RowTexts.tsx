/*
 * Stacks a title over an optional subtitle and takes the width left in its row. It reads the theme
 * by itself, so the rows that use it pass no colours.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewProps } from 'react-native';
import { PaperText } from '../text/PaperText';
import { useComposedTheme } from '../theme/composedTheme';

/**
 * The two view props are handed on to the outer view; a row with a checkbox inside uses this way
 * to adjust how its texts are announced.
 */
interface Props extends Pick<ViewProps, 'accessible' | 'role'> {
  title?: string;
  subtitle?: string;
  titleStyle?: StyleProp<TextStyle>;
  /** As many as they need, unless given. */
  titleLines?: number;
  subtitleLines?: number;
}

/** The two lines of a settings row. */
export const RowTexts = ({ title, subtitle, titleStyle, titleLines, subtitleLines, ...view }: Props) => {
  const { textSecondary } = useComposedTheme().colors;
  return (
    <View {...view} style={styles.texts}>
      <PaperText numberOfLines={titleLines} style={[styles.title, titleStyle]}>
        {title}
      </PaperText>
      {subtitle ? (
        <PaperText numberOfLines={subtitleLines} style={[styles.subtitle, { color: textSecondary }]}>
          {subtitle}
        </PaperText>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  texts: { flex: 1 },
  title: { fontSize: 16 },
  subtitle: { marginTop: 4, fontSize: 13 },
});
