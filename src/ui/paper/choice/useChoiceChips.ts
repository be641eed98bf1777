import { useMemo } from 'react';
import { alpha } from '../theme/colorTools';
import { useComposedTheme } from '../theme/composedTheme';

/** What boxes and radio buttons are drawn with: a colour for chosen ones and one around those that aren't. */
export const useChoiceChips = (chosen?: string, unchosen?: string) => {
  const { colors } = useComposedTheme();
  return useMemo(() => {
    const { background, accentSelect, text } = colors;
    const faded = alpha(text, 0.3);
    const chip = (surface: string, on: string, strokeOn: string) => ({ surface, on, subOn: on, strokeOn });
    const filling = chosen ?? colors.primary;
    return {
      BrandPrincipleActive: chip(filling, background, filling),
      BrandPrincipleTranslucentPressed: chip(alpha(filling, 0.16), filling, filling),
      UI2Default: chip(background, text, unchosen ?? colors.textSecondary),
      UI1Disabled: chip(background, faded, faded),
      UI2Disabled: chip(accentSelect, faded, faded),
    };
  }, [colors, chosen, unchosen]);
};
