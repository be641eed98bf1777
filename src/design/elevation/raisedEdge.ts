import type { ViewStyle } from 'react-native';
import { perTheme } from '../theme/perTheme';

/** A shadow doesn't show on the dark: there an outline tells where a panel ends that lies over the rest. */
export const raisedEdge = perTheme(
  ({ dark, gorlinChips }): ViewStyle =>
    dark ? { outlineWidth: 1, outlineStyle: 'solid', outlineColor: gorlinChips.UI1Default.strokeOn } : {},
);
