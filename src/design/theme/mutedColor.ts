import Color from 'color';
import type { GorlinTheme } from './themes';
import { GorlinThemeType } from './themeType';

/** How much of the text's colour is left. */
const SHARE = 0.62;

/** Text and icons of what could be chosen, beside what is: they step back, and can still be read. */
export const mutedColor = ({
  type,
  gorlinChips: { UI1Default },
}: Pick<GorlinTheme, 'type' | 'gorlinChips'>) =>
  type === GorlinThemeType.Night
    ? UI1Default.subOn
    : Color(UI1Default.surface).mix(Color(UI1Default.on), SHARE).hex();
