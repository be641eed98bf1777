import { StyleSheet, View } from 'react-native';
import { PaperIcon, PaperText, PaperTouchableOpacity, type ThemeProp, withTheme } from '@/ui/paper';

interface Props {
  type?: 'grey' | 'solid' | 'blue';
  onPress: () => void;
  /** The label. */
  children: string;
  testID?: string;
}

/** A quiet way on: a label with a chevron behind it. */
export const Button = withTheme(function Button({
  theme: { colors },
  type = 'grey',
  onPress,
  children,
  testID,
}: Props & ThemeProp) {
  const color = { grey: colors.placeholder, solid: colors.white, blue: colors.facebookBlue }[type];
  const isSolid = type === 'solid';
  return (
    <PaperTouchableOpacity
      style={[styles.button, isSolid && styles.solid, isSolid && { backgroundColor: colors.accent }]}
      onPress={onPress}
    >
      <PaperText style={[styles.label, { color }]}>{children}</PaperText>
      <View style={styles.chevron} testID={testID}>
        <PaperIcon name="chevron-right" size={24} color={color} />
      </View>
    </PaperTouchableOpacity>
  );
});

const styles = StyleSheet.create({
  button: { marginBottom: 10, paddingVertical: 16, paddingLeft: 3, paddingRight: 40, borderRadius: 4 },
  solid: { paddingLeft: 7 },
  label: { fontSize: 16, lineHeight: 20 },
  chevron: { position: 'absolute', top: 14, right: 6, pointerEvents: 'none' },
});
