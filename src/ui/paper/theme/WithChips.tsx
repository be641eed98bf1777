import { type ReactNode, useMemo } from 'react';
import { useGorlinTheme } from '@/design';
import type { GorlinChips } from '@/design/theme/chips';
import { GorlinThemeContext } from '@/design/theme/GorlinThemeContext';

interface Props {
  /** The same record at every drawing, or everything inside is drawn again. */
  chips: Partial<GorlinChips>;
  children?: ReactNode;
}

/** Draws the design system's controls inside it in other colours: those of this kit, or of its callers. */
export const WithChips = ({ chips, children }: Props) => {
  const { theme } = useGorlinTheme();
  const recoloured = useMemo(
    () => ({ theme: { ...theme, gorlinChips: { ...theme.gorlinChips, ...chips } } }),
    [theme, chips],
  );
  return <GorlinThemeContext.Provider value={recoloured}>{children}</GorlinThemeContext.Provider>;
};
