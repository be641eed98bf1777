import { Platform } from 'react-native';
import type { ComposedTheme } from '@/ui/paper/theme/composedTheme';
import { getDefaultBoxShadow } from '@/ui/paper/theme/getDefaultBoxShadow';

// Fragments to be merged into the styles of cards, headers and sheets over the map.

type Theme = Pick<ComposedTheme, 'colors'>;

const RADIUS = 5;
export const getRoundedTopBorder = () => ({ borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS });
export const getRoundedBottomBorder = () => ({
  borderBottomLeftRadius: RADIUS,
  borderBottomRightRadius: RADIUS,
});
export const getDefaultBorderRadius = () => ({ ...getRoundedTopBorder(), ...getRoundedBottomBorder() });

export const getWhiteHeaderFlatStyle = ({ colors }: Theme) => ({
  backgroundColor: colors.background,
  borderBottomWidth: 0,
  elevation: 0,
});
export const getWhiteHeaderStyle = (theme: Theme) => ({
  ...getWhiteHeaderFlatStyle(theme),
  ...getDefaultBoxShadow(theme),
});
export const getPrimaryHeader = ({ colors }: Theme) => ({
  fontSize: 20,
  color: colors.textSecondary,
  marginVertical: 8,
});
export const getPrimaryButtonColors = ({ colors }: Theme) => ({
  background: colors.primary,
  text: colors.background,
});
export const getMapOverlays = ({ colors }: Theme) => ({
  DEFAULT_PRIMARY_COLOR: colors.primary,
  DARK_PRIMARY_COLOR: colors.primary,
  DEFAULT_ACCENT_COLOR: colors.accent,
  DARK_ACCENT_COLOR: colors.accent,
});
export const getDefaultHandleStyle = ({ colors }: Theme) => ({
  width: 22,
  height: 4,
  borderRadius: RADIUS,
  marginVertical: 8,
  backgroundColor: colors.accentSelect,
});
export const getPaperCard = (theme: Theme) => ({
  margin: 10,
  borderRadius: 8,
  borderColor: theme.colors.border,
  backgroundColor: theme.colors.background,
  ...getDefaultBoxShadow(theme),
});

const isBrowser = Platform.OS === 'web';

/** Of something that is shown or hidden by its animated style: a browser's keyboard would go on to what can't be seen. */
export const reachable = (isShown: boolean) => {
  'worklet';
  return isBrowser ? { visibility: isShown ? 'visible' : 'hidden' } : {};
};
