/*
 * Shows a line of help or an error below a field. Without a text it draws nothing; an error gets
 * its own colour and an icon, and its text is also handed to `useSpoken`.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons } from '../icons';
import { useSpoken } from '../notice/useSpoken';
import { GorlinText } from '../text/GorlinText';
import { useGorlinTheme } from '../theme/GorlinThemeContext';

interface Props {
  text?: string;
  hasError?: boolean;
}

/** The line under a field: help, or what is wrong with it. */
export const HelperText = ({ text, hasError = false }: Props) => {
  const { NegativeTranslucentActive, UI1Default } = useGorlinTheme().theme.gorlinChips;
  // Must stay above the early return, since React needs the same hooks in every render. Plain help
  // is passed as `undefined`.
  const spoken = useSpoken([hasError ? text : undefined]);
  // An empty string counts as no text, even with `hasError`.
  if (!text) return null;

  const color = hasError ? NegativeTranslucentActive.on : UI1Default.subOn;
  return (
    <View {...(hasError && spoken)} style={styles.line}>
      {hasError ? (
        <GorlinIcon name={GorlinIcons.Alert} size={20} color={color} containerStyle={styles.icon} />
      ) : null}
      <GorlinText color={color} style={styles.text}>
        {text}
      </GorlinText>
    </View>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', marginTop: 4, minHeight: 20 },
  icon: { marginRight: 4 },
  text: { flexShrink: 1 },
});
