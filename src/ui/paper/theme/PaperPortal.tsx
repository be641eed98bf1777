import type { ReactNode } from 'react';
import { Portal } from 'react-native-paper';
import { useGorlinTheme } from '@/design';
import { GorlinThemeContext } from '@/design/theme/GorlinThemeContext';

/** Draws its children above the screens. They leave the place where the theme is provided, and take it along. */
export const PaperPortal = ({ children }: { children?: ReactNode }) => {
  const inForce = useGorlinTheme();
  return (
    <Portal>
      <GorlinThemeContext.Provider value={inForce}>{children}</GorlinThemeContext.Provider>
    </Portal>
  );
};
