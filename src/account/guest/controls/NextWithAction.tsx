import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { PaperIcon, PaperText, PaperTouchableOpacity, type ThemeProp, withTheme } from '@/ui/paper';

interface Props {
  nextDisabled?: boolean;
  nextOnPress: () => void;
  /** On the other side. */
  actionLabel?: string;
  actionOnPress?: () => void;
  testID?: string;
}

const SIZE = 60;

/** Leads on to the next step. */
export const NextWithAction = withTheme(function NextWithAction({
  theme: { colors },
  nextDisabled = false,
  nextOnPress,
  actionLabel,
  actionOnPress,
  testID,
}: Props & ThemeProp) {
  return (
    <View style={styles.row} testID={testID}>
      <PaperText style={[styles.action, { color: colors.accentDark }]} onPress={actionOnPress}>
        {actionLabel}
      </PaperText>
      <PaperTouchableOpacity
        accessibilityLabel={t('next')}
        disabled={nextDisabled}
        style={[styles.next, { backgroundColor: colors.accent }, nextDisabled && styles.disabled]}
        onPress={nextOnPress}
      >
        <PaperIcon name="chevron-right" size={26} color={colors.white} />
      </PaperTouchableOpacity>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  action: { fontSize: 16 },
  next: {
    alignItems: 'center',
    justifyContent: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
  },
  disabled: { opacity: 0.5 },
});
