import { type AppIdentifier, AppIdentifierType } from '@/core/config/editions';
import type { GorlinPalette } from '../palette';
import type { GorlinThemeType } from '../themeType';
import { brivelPalettes } from './brivel';
import { caldrinPalettes } from './caldrin';
import { darkPalette } from './dark';
import { dovrakPalettes } from './dovrak';
import { lightPalette } from './light';
import { nightPalette } from './night';

/** Each edition's own palettes. */
export const brandPalettes: Record<AppIdentifier, Record<GorlinThemeType, GorlinPalette>> = {
  [AppIdentifierType.Tovric]: { light: lightPalette, dark: darkPalette, night: nightPalette },
  [AppIdentifierType.Brivel]: brivelPalettes,
  [AppIdentifierType.Caldrin]: caldrinPalettes,
  [AppIdentifierType.Dovrak]: dovrakPalettes,
};
