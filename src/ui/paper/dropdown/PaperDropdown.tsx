import { useRef, useState } from 'react';
import { Keyboard, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DropdownList } from '@/design/dropdown/DropdownList';
import { perTheme } from '@/design/theme/perTheme';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { Veil } from '../containers/Veil';
import { PaperIcon } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import { type ComposedTheme, useComposedTheme } from '../theme/composedTheme';
import { WithChips } from '../theme/WithChips';

interface PaperDropdownProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value?: Value;
  onChange: (value: Value) => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

const stylesOf = perTheme(({ colors }: ComposedTheme) =>
  StyleSheet.create({
    field: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 56,
      paddingHorizontal: 12,
      borderTopLeftRadius: 4,
      borderTopRightRadius: 4,
      borderBottomWidth: 1,
      borderBottomColor: colors.textSecondary,
      backgroundColor: colors.accentSelect,
    },
    texts: { flex: 1 },
    label: { fontSize: 16, color: colors.textSecondary },
    raisedLabel: { fontSize: 12 },
    value: { fontSize: 16 },
  }),
);

/** The open list is the design system's, in this kit's colours. */
const listChipsOf = perTheme(({ colors, gorlinChips }: ComposedTheme) => {
  const { background, accentSelect, border, primary, text } = colors;
  const ground = { surface: background, on: primary, subOn: text, strokeOn: border };
  return {
    UI1Default: ground,
    UI1Active: { ...ground, surface: accentSelect },
    UI1Pressed: { ...ground, surface: accentSelect },
    UI2Active: { ...gorlinChips.UI2Active, on: text },
  };
});

/** A labelled field that opens a list of options. */
export const PaperDropdown = <Value,>({
  label,
  options,
  value,
  onChange,
  disabled = false,
  containerStyle,
  testID,
}: PaperDropdownProps<Value>) => {
  const theme = useComposedTheme();
  const styles = stylesOf(theme);
  const field = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  const chosen = options.find((option) => option.value === value);
  const choose = (index: number) => {
    setOpen(false);
    const option = options[index];
    if (option && option !== chosen) onChange(option.value);
  };
  return (
    <View testID={testID} style={containerStyle}>
      <TouchSurface
        ref={field}
        accessibilityLabel={chosen ? `${label}, ${chosen.label}` : label}
        aria-expanded={isOpen}
        disabled={disabled}
        style={styles.field}
        onPress={() => {
          Keyboard.dismiss();
          setOpen(true);
        }}
      >
        <View style={styles.texts}>
          <PaperText numberOfLines={1} style={[styles.label, chosen && styles.raisedLabel]}>
            {label}
          </PaperText>
          {chosen ? (
            <PaperText numberOfLines={1} style={styles.value}>
              {chosen.label}
            </PaperText>
          ) : null}
        </View>
        <PaperIcon name={isOpen ? 'chevron-up' : 'chevron-down'} color={theme.colors.textSecondary} />
      </TouchSurface>
      {disabled ? <Veil /> : null}
      {isOpen ? (
        <WithChips chips={listChipsOf(theme)}>
          <DropdownList
            field={field}
            position="bottom"
            data={options.map((option, index) => ({ label: option.label, value: index }))}
            chosen={chosen && options.indexOf(chosen)}
            onClose={() => setOpen(false)}
            onChoose={(index) => choose(Number(index))}
          />
        </WithChips>
      ) : null}
    </View>
  );
};
