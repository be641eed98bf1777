import { useState } from 'react';
import { type FocusEvent, Platform, StyleSheet } from 'react-native';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { perTheme } from '../theme/perTheme';

const ringStyles = perTheme(({ gorlinChips }) =>
  StyleSheet.create({
    shown: {
      outlineColor: gorlinChips.UI1Default.on,
      outlineOffset: 2,
      outlineStyle: 'solid',
      outlineWidth: 2,
    },
    // The browser's own ring has a white edge, which blinds at night.
    hidden: { outlineWidth: 0 },
  }),
);

// A click focuses as well, but nobody who points at a thing needs a ring around it.
const cameByKeyboard = ({ currentTarget }: FocusEvent) =>
  'matches' in currentTarget &&
  typeof currentTarget.matches === 'function' &&
  currentTarget.matches(':focus-visible') === true;

const useBrowserRing = () => {
  const { theme } = useGorlinTheme();
  const [isShown, setShown] = useState(false);
  return {
    style: isShown ? ringStyles(theme).shown : ringStyles(theme).hidden,
    onFocus: (event: FocusEvent) => setShown(cameByKeyboard(event)),
    onBlur: () => setShown(false),
  };
};

const PHONE_RING = { style: undefined, onFocus: undefined, onBlur: undefined };

/** Shows where the keyboard is. Phones mark the focus of their keyboards themselves. */
export const useFocusRing: () => Partial<ReturnType<typeof useBrowserRing>> =
  Platform.OS === 'web' ? useBrowserRing : () => PHONE_RING;
