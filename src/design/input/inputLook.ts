import { Platform, type TextInputProps } from 'react-native';
import { perTheme } from '../theme/perTheme';

/** What a phone adds to a text input of its own: its keyboard and cursor would blind at night. */
export const inputLook = perTheme(({ dark, gorlinChips }): TextInputProps => {
  const { on } = gorlinChips.UI1Default;
  return {
    keyboardAppearance: dark ? 'dark' : 'default',
    ...(Platform.OS === 'ios' ? { selectionColor: on } : { cursorColor: on, selectionHandleColor: on }),
    // The heights of fields are fixed, so their text doesn't follow the size that the phone is set to.
    allowFontScaling: false,
  };
});
