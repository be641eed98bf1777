/*
 * Draws a circle that scales with the icon: at size 24 it is 12 wide with a radius of 6.
 * Positioned absolutely, it takes no room in the layout and leaves the icon where it was.
 */
import { memo } from 'react';
import { View, type ViewStyle } from 'react-native';
import { markColor } from '../theme/markColor';
import type { ThemeProp } from '../theme/withTheme';

/** The dot at the upper right corner of whatever holds the icon. */
export const GorlinIconBadge = memo(function GorlinIconBadge({ theme, size }: ThemeProp & { size: number }) {
  const iconBadge: ViewStyle = {
    position: 'absolute',
    top: 0,
    right: 0,
    width: size / 2,
    height: size / 2,
    borderRadius: size / 4,
    borderWidth: 1,
    backgroundColor: markColor(theme, 'WarningDefault'),
    borderColor: theme.gorlinChips.WarningDefault.strokeOn,
  };
  return <View style={iconBadge} />;
});
