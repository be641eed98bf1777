import type { ComposedTheme } from './composedTheme';

const DEFAULT_SHADOW = { width: 0, height: 0, shadowOpacity: 0.3, shadowRadius: 4, elevation: 3 };

/** The shadow of cards and floating buttons, to be merged into a style. */
export const getDefaultBoxShadow = (
  { colors }: Pick<ComposedTheme, 'colors'>,
  { width, height, ...shadow } = DEFAULT_SHADOW,
) => ({ shadowColor: colors.black, shadowOffset: { width, height }, ...shadow });
