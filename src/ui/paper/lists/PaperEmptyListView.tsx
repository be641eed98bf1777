/*
 * Centres an optional icon, a caption and an optional tip in the space the parent leaves. The
 * caption is drawn in any case, while a missing or empty icon or tip takes no room. The caller's
 * containerStyle is applied after the own one and can undo the centring.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type CommunityIconName, PaperIcon } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import { type ThemeProp, withTheme } from '../theme/withTheme';

interface PaperEmptyListViewProps {
  caption: string;
  tip?: string;
  icon?: CommunityIconName;
  containerStyle?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

/** What a list shows when there is nothing in it. */
export const PaperEmptyListView = withTheme(function PaperEmptyListView({
  theme: { colors },
  caption,
  tip,
  icon,
  containerStyle,
  iconStyle,
}: PaperEmptyListViewProps & ThemeProp) {
  return (
    <View style={[styles.space, containerStyle]}>
      {icon ? <PaperIcon name={icon} size={40} color={colors.textSecondary} style={iconStyle} /> : null}
      <PaperText style={styles.caption}>{caption}</PaperText>
      {tip ? <PaperText style={[styles.tip, { color: colors.textSecondary }]}>{tip}</PaperText> : null}
    </View>
  );
});

/**
 * Built once at load, before a theme is known, so the tip's colour has to be added while
 * rendering.
 */
const styles = StyleSheet.create({
  space: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 32 },
  caption: { fontSize: 20, textAlign: 'center' },
  tip: { fontSize: 14, textAlign: 'center' },
});
