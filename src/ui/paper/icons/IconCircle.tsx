/*
 * Draws a centred circle that holds its children and, after them, an icon if one is named. The
 * icon takes the theme's secondary text colour unless the caller gives another. The circle has no
 * background of its own, so a caller that wants one passes it in `style`, which is applied last
 * and wins.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useComposedTheme } from '../theme/composedTheme';
import { type CommunityIconName, PaperIcon } from './PaperIcon';

interface Props {
  icon?: CommunityIconName;
  color?: string;
  style?: StyleProp<ViewStyle>;
  /** Drawn before the icon. */
  children?: ReactNode;
}

/** The round ground on which rows show their icon. */
export const IconCircle = ({ icon, color, style, children }: Props) => {
  const { textSecondary } = useComposedTheme().colors;
  return (
    <View style={[styles.circle, style]}>
      {children}
      {icon ? <PaperIcon name={icon} color={color ?? textSecondary} /> : null}
    </View>
  );
};

/**
 * The radius is half of the side. A caller that changes the size through `style` has to change the
 * radius with it, or the shape is no longer a circle.
 */
const styles = StyleSheet.create({
  circle: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
});
