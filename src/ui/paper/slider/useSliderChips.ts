import { useMemo } from 'react';
import { alpha } from '../theme/colorTools';
import { useComposedTheme } from '../theme/composedTheme';

/** What the design system's slider is drawn with: one colour for thumbs and the filled track, one for the rest. */
export const useSliderChips = (filled: string, empty?: string) => {
  const { disabled, transparent } = useComposedTheme().colors;
  return useMemo(() => {
    const chip = (surface: string) => ({ surface, on: filled, subOn: filled, strokeOn: transparent });
    return {
      UI1Default: chip(filled),
      UI2Default: chip(empty ?? disabled),
      // A disabled slider is faded as a whole.
      UI1Disabled: { surface: transparent, on: filled, subOn: filled, strokeOn: filled },
      UI2Disabled: chip(empty ?? disabled),
      UIInvertedDefault: chip(filled),
      BrandPrincipleDefault: chip(filled),
      BrandPrinciplePressed: chip(filled),
      BrandPrincipleTranslucentPressed: chip(alpha(filled, 0.16)),
    };
  }, [disabled, transparent, filled, empty]);
};
