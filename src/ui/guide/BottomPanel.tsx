import { StyleSheet, View } from 'react-native';
import { PaperText } from '../paper';
import { ButtonList } from './ButtonList';
import type { GuideButton } from './guideButton';
import { margin } from './smallScreen';

interface Props {
  /** Says in a few words whom the buttons are for. */
  hint?: string;
  buttons: readonly GuideButton[];
  isHorizontal?: boolean;
}

/** The buttons at the foot of a guide whose content scrolls under them. */
export const BottomPanel = ({ hint, buttons, isHorizontal }: Props) => (
  <View style={styles.panel}>
    {hint ? <PaperText style={styles.hint}>{hint}</PaperText> : null}
    <ButtonList buttons={buttons} isHorizontal={isHorizontal} containerStyle={styles.buttons} />
  </View>
);

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: margin(8), padding: margin(16) },
  hint: { fontSize: 12, textAlign: 'center' },
  buttons: { width: '100%', maxWidth: 560 },
});
