/*
 * Turns up to three labels into the buttons of a dialog, stacked or side by side. An action
 * without a label gets no button, and without any label nothing is drawn. What a press does is up
 * to the caller: GorlinModal passes callbacks that close the dialog before they act.
 */
import { StyleSheet, View } from 'react-native';
import { ButtonMode, ButtonTextShape } from '../buttons/buttonOptions';
import { GorlinButton } from '../buttons/GorlinTextButton';
import { BUTTON_GAP, useButtonShares } from './useButtonShares';

interface Props {
  primaryActionLabel?: string;
  secondaryActionLabel?: string;
  abortActionLabel?: string;
  actionsVerticalAlignment?: boolean;
  onPrimaryPress: () => void;
  onSecondaryPress: () => void;
  onAbortPress: () => void;
}

/** The buttons of a dialog, the most important one first: on top, or at the right end. */
export const ModalActions = ({
  primaryActionLabel,
  secondaryActionLabel,
  abortActionLabel,
  actionsVerticalAlignment = false,
  onPrimaryPress,
  onSecondaryPress,
  onAbortPress,
}: Props) => {
  // Has to stay above the early return: hooks must run in the same order at each render, even when
  // the labels come and go.
  const { onLayout, share } = useButtonShares();
  // The order here is the order on screen, from the top or, through row-reverse, from the right.
  // An empty label is dropped like a missing one.
  const actions = [
    { label: primaryActionLabel, mode: ButtonMode.Fill, onPress: onPrimaryPress },
    { label: secondaryActionLabel, mode: ButtonMode.Outline, onPress: onSecondaryPress },
    { label: abortActionLabel, mode: ButtonMode.Text, onPress: onAbortPress },
  ].filter(({ label }) => label);
  if (!actions.length) return null;

  // Three buttons stack even when the caller did not ask for it. One or two stand in a row, and
  // there each takes its share.
  const isVertical = actionsVerticalAlignment || actions.length === 3;
  return (
    <View style={[styles.block, isVertical ? styles.column : styles.row]} onLayout={onLayout}>
      {actions.map(({ label, mode, onPress }) => (
        <GorlinButton
          key={mode}
          text={label}
          mode={mode}
          shape={ButtonTextShape.Lozenge}
          containerStyle={!isVertical && share}
          onPress={onPress}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  block: { marginTop: 16, gap: BUTTON_GAP },
  column: { flexDirection: 'column' },
  row: { flexDirection: 'row-reverse', flexWrap: 'wrap' },
});
