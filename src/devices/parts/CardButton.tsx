import { StyleSheet } from 'react-native';
import { ButtonMode, ButtonTextShape, GorlinButton, type GorlinIconsType, useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';

interface Props {
  icon: GorlinIconsType;
  text: TextKey;
  disabled: boolean;
  onPress: () => void;
}

/** What a connected device can do, below its picture. An outline alone is hard to find on a dark ground. */
export const CardButton = ({ icon, text, disabled, onPress }: Props) => (
  <GorlinButton
    text={t(text)}
    iconName={icon}
    mode={useGorlinTheme().theme.dark ? ButtonMode.Fill : ButtonMode.Outline}
    shape={ButtonTextShape.Lozenge}
    disabled={disabled}
    containerStyle={styles.button}
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  // Two share a row, unless a language needs longer words.
  button: { flexGrow: 1, minWidth: '45%' },
});
