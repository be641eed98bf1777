import type { ReactNode } from 'react';
import { PaperProvider as MaterialProvider } from 'react-native-paper';
import { materialKitIcon } from '../icons/PaperIcon';
import type { ComposedTheme } from './composedTheme';

interface Props {
  theme: ComposedTheme;
  children?: ReactNode;
}

const SETTINGS = { icon: materialKitIcon };

/** Hands theme and icons to the controls of the material kit, which some of this kit's own stand on. */
export const PaperProvider = ({ theme, children }: Props) => (
  <MaterialProvider theme={theme} settings={SETTINGS}>
    {children}
  </MaterialProvider>
);
