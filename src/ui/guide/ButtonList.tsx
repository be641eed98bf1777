/*
 * Lays out guide buttons one below another, or in a row where each takes an equal share of the
 * width. A button's text is its key, so two in one list mustn't say the same.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { StyledButton } from './buttonLooks';
import type { GuideButton } from './guideButton';
import { margin } from './smallScreen';

interface Props {
  buttons: readonly GuideButton[];
  containerStyle?: StyleProp<ViewStyle>;
  isHorizontal?: boolean;
}

export const ButtonList = ({ buttons, containerStyle, isHorizontal = false }: Props) => (
  <View style={[styles.list, isHorizontal && styles.row, containerStyle]}>
    {buttons.map((button) => (
      <StyledButton key={button.text} {...button} containerStyle={isHorizontal && styles.beside} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  list: { minWidth: 200, gap: margin(8) },
  row: { flexDirection: 'row', width: '100%' },
  beside: { flex: 1 },
});
