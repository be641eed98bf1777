import { Fragment, memo, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type DividerVariant, GorlinDivider } from '../list/GorlinDivider';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { GorlinRadioButton, type RadioButtonHandle } from './GorlinRadioButton';

export interface RadioEntry {
  label: string;
  /** Unique within the group. */
  value: string | number;
  description?: string;
}

export interface RadioResult {
  result: 'success' | 'disabled';
  data: RadioEntry;
}

interface Props {
  data?: readonly RadioEntry[];
  currentValue?: RadioEntry['value'];
  /** Called by every press. The buttons move at once; the choice itself is the owner's to keep. */
  onValueChange: (result: RadioResult) => void;
  disabled?: boolean;
  /** What is chosen here. */
  accessibilityLabel?: string;
  withDivider?: boolean | DividerVariant;
  textVariant?: TextVariant;
  /** Of every row. */
  containerStyle?: StyleProp<ViewStyle>;
}

export const GorlinRadioGroup = memo(function GorlinRadioGroup({
  data = [],
  currentValue,
  onValueChange,
  disabled = false,
  accessibilityLabel,
  withDivider = false,
  textVariant,
  containerStyle,
}: Props) {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const buttons = useRef(new Map<RadioEntry['value'], RadioButtonHandle>());

  const press = (entry: RadioEntry) => {
    if (!disabled) {
      for (const [value, button] of buttons.current) button.animatePress(value === entry.value);
    }
    onValueChange({ result: disabled ? 'disabled' : 'success', data: entry });
  };

  return (
    <View role="radiogroup" accessibilityLabel={accessibilityLabel}>
      {data.map((entry, index) => (
        <Fragment key={entry.value}>
          <Pressable
            // Keyboards and screen readers meet the button alone, with the row's texts as its name.
            accessible={false}
            tabIndex={-1}
            style={[styles.row, containerStyle]}
            onPress={() => press(entry)}
          >
            <GorlinRadioButton
              ref={(button) => {
                if (button) buttons.current.set(entry.value, button);
                return () => {
                  buttons.current.delete(entry.value);
                };
              }}
              isInRow
              value={entry.value === currentValue}
              disabled={disabled}
              accessibilityLabel={[entry.label, entry.description].filter(Boolean).join(', ')}
              onPress={() => press(entry)}
            />
            <View style={styles.texts} aria-hidden>
              <GorlinText variant={textVariant}>{entry.label}</GorlinText>
              {entry.description ? (
                <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn}>
                  {entry.description}
                </GorlinText>
              ) : null}
            </View>
          </Pressable>
          {withDivider && index < data.length - 1 ? (
            <GorlinDivider variant={withDivider === true ? undefined : withDivider} />
          ) : null}
        </Fragment>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  // Rows touch each other: each has to be high enough for a finger by itself.
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  texts: { flexShrink: 1, marginLeft: 10 },
});
