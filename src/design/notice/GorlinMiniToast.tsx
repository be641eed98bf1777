/*
 * Draws a short message with its padding, in the text colour of the inverted chip, so whoever
 * shows it has to put a ground behind it that this colour can be read on.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import { useGorlinTheme } from '../theme/GorlinThemeContext';

/** The text of a mini toast, without the bubble around it. */
export const GorlinMiniToast = memo(function GorlinMiniToast({ message }: { message?: string }) {
  const { UIInvertedDefault } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinText color={UIInvertedDefault.on} style={styles.message}>
      {message}
    </GorlinText>
  );
});

const styles = StyleSheet.create({ message: { paddingVertical: 8, paddingHorizontal: 16 } });
