/*
 * Draws a titled row of buttons, one for each option, and marks the one whose value equals
 * `selected`. No choice is kept here: a press goes out through `onChange`, and the fill moves once
 * the parent passes a new `selected`. Values serve as React keys, so no two options of a group may
 * share one.
 */
import { StyleSheet, View } from 'react-native';
import { ButtonMode, GorlinText, GorlinTextButton, TextVariant } from '@/design';
import type { SettingOption } from './settingsOptions';

interface Props<Value> {
  title: string;
  options: SettingOption<Value>[];
  /**
   * With undefined, or a value that no option has, all buttons stay outlined.
   */
  selected: Value | undefined;
  disabled?: boolean;
  testID: string;
  onChange: (value: Value) => void;
}

/** A titled row of buttons of which one is chosen. Pressing that one again changes nothing. */
export const OptionGroup = <Value extends string | number>({
  title,
  options,
  selected,
  disabled = false,
  testID,
  onChange,
}: Props<Value>) => (
  <View style={styles.group} testID={testID} accessibilityRole="radiogroup" accessibilityLabel={title}>
    <GorlinText variant={TextVariant.BodyRegular}>{title}</GorlinText>
    <View style={styles.row}>
      {options.map(({ value, label }) => (
        <GorlinTextButton
          key={value}
          text={label}
          mode={value === selected ? ButtonMode.Fill : ButtonMode.Outline}
          isActive={value === selected}
          disabled={disabled}
          testID={`${testID}_${label}`}
          onPress={() => value !== selected && onChange(value)}
        />
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  group: { gap: 8, paddingVertical: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
