import { memo, type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { pressWithSpace } from '../touch/pressWithSpace';
import { TouchSurface } from '../touch/TouchSurface';
import { ChoiceMark, MARK_SIZE } from './ChoiceMark';
import { useFilling } from './useFilling';

export interface RadioButtonHandle {
  /** Springs the button on or off before its owner hands in the new value. */
  animatePress: (isOn: boolean) => void;
}

interface Props {
  value: boolean;
  onPress: () => void;
  disabled?: boolean;
  testID?: string;
  accessibilityLabel?: string;
  /** The row around the button takes touches too. Then the button doesn't reach out for those of the next row. */
  isInRow?: boolean;
  ref?: Ref<RadioButtonHandle>;
}

export const GorlinRadioButton = memo(function GorlinRadioButton({
  value,
  onPress,
  disabled = false,
  testID,
  accessibilityLabel,
  isInRow = false,
  ref,
}: Props) {
  const { UI2Disabled, BrandPrincipleActive } = useGorlinTheme().theme.gorlinChips;
  const { filling, fill } = useFilling(value);
  const [isPressed, setPressed] = useState(false);
  useImperativeHandle(ref, () => ({ animatePress: fill }), [fill]);

  return (
    <TouchSurface
      {...(disabled ? undefined : pressWithSpace(onPress))}
      role="radio"
      aria-checked={value}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      disabled={disabled}
      style={[styles.button, !isInRow && styles.alone]}
      onPress={onPress}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
    >
      <ChoiceMark cornerRadius={MARK_SIZE / 2} filling={filling} isPressed={isPressed} disabled={disabled}>
        <View style={[styles.dot, { borderColor: (disabled ? UI2Disabled : BrandPrincipleActive).on }]} />
      </ChoiceMark>
    </TouchSurface>
  );
});

const styles = StyleSheet.create({
  button: { borderRadius: MARK_SIZE / 2 },
  alone: { width: MARK_SIZE, height: MARK_SIZE },
  // All border: where the system chooses all colors, it takes away the grounds.
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 4 },
});
