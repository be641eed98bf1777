import type { ComposedTheme } from './composedTheme';
import { getDefaultBoxShadow } from './getDefaultBoxShadow';

/** The ground of what lies over a screen. On black only an outline shows where it ends. */
export const raisedGround = (theme: ComposedTheme) => ({
  backgroundColor: theme.colors.background,
  ...getDefaultBoxShadow(theme),
  ...(theme.dark && { borderWidth: 1, borderColor: theme.colors.border }),
});
