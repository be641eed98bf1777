import { type GorlinTheme, useGorlinTheme } from '@/design';
import { materialKitFonts } from '@/design/theme/fonts';
import { perTheme } from '@/design/theme/perTheme';
import { darkTheme, lightTheme, type PaperColors } from './paperThemes';

/** What a control of this kit receives: the design system's theme with the colours of this kit. */
export interface ComposedTheme extends Omit<GorlinTheme, 'colors' | 'fonts'> {
  colors: GorlinTheme['colors'] & PaperColors;
  fonts: typeof materialKitFonts;
}

/** Dark and night are the same to this kit. */
export const composeTheme = perTheme((gorlinTheme: GorlinTheme): ComposedTheme => {
  const { dark, colors } = gorlinTheme.dark ? darkTheme : lightTheme;
  return {
    ...gorlinTheme,
    dark,
    colors: {
      ...gorlinTheme.colors,
      ...colors,
      // The material kit's names for what this kit calls otherwise.
      onSurface: colors.text,
      notification: colors.error,
    },
    fonts: materialKitFonts,
  };
});

export const useComposedTheme = () => composeTheme(useGorlinTheme().theme);
