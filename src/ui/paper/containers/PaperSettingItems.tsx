import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { perTheme } from '@/design/theme/perTheme';
import { SMALLEST_TARGET } from '@/design/touch/touchReach';
import { PaperButtonGroup } from '../buttons/PaperButtonGroup';
import { PaperText } from '../text/PaperText';
import { type ComposedTheme, useComposedTheme } from '../theme/composedTheme';
import { PaperView } from './PaperView';
import { Veil } from './Veil';

export interface PaperSettingItemsProps<Value> {
  /** What the options read, in order. */
  items: readonly string[];
  /** What each of them stands for, in the same order. */
  rawItems: readonly Value[];
  /** Without one of the values above, the item keeps the choice itself. */
  value?: Value;
  defaultOption?: Value;
  onChange: (value: Value) => void;
  title?: string;
  /** What a screen reader calls the item where no title stands above it. */
  accessibilityLabel?: string;
  disabled?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
  /** Of the row of options. */
  containerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  buttonSelectedStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Also the base of the options' identifiers. */
  testID?: string;
}

const stylesOf = perTheme(({ colors }: ComposedTheme) =>
  StyleSheet.create({
    // By `flex`, a browser would make all of a list equally high, and cut the one whose title takes two lines.
    item: { flexGrow: 1, paddingHorizontal: 15, paddingVertical: 12 },
    title: { marginBottom: 8, fontSize: 16 },
    options: { alignSelf: 'stretch', justifyContent: 'center', backgroundColor: colors.background },
    option: { flex: 1, minWidth: 30, height: SMALLEST_TARGET, borderWidth: 2, borderColor: colors.primary },
    // Two options share the line between them.
    between: { borderRightWidth: 1, borderRightColor: colors.primary },
    first: { borderTopLeftRadius: 10, borderBottomLeftRadius: 10 },
    last: { borderTopRightRadius: 10, borderBottomRightRadius: 10 },
    label: { color: colors.primary },
    // Five options still fit on the narrowest phones.
    narrowLabel: { marginHorizontal: 1, fontSize: 12 },
  }),
);

/** One setting as a titled row of options, of which one is chosen. */
export const PaperSettingItems = <Value,>({
  items,
  rawItems,
  value,
  defaultOption,
  onChange,
  title,
  accessibilityLabel = title,
  disabled = false,
  wrapperStyle,
  containerStyle,
  buttonStyle,
  buttonSelectedStyle,
  textStyle,
  testID,
}: PaperSettingItemsProps<Value>) => {
  const styles = stylesOf(useComposedTheme());
  const labelOf = (wanted?: Value) => (wanted === undefined ? undefined : items[rawItems.indexOf(wanted)]);
  return (
    <PaperView
      role="group"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[styles.item, wrapperStyle]}
    >
      {title ? <PaperText style={styles.title}>{title}</PaperText> : null}
      <PaperButtonGroup
        optionLabels={items}
        value={labelOf(value)}
        defaultOption={labelOf(defaultOption)}
        disabled={disabled}
        isVeiled
        testID={testID}
        containerStyle={[styles.options, containerStyle]}
        buttonStyle={[styles.option, buttonStyle]}
        buttonSelectedStyle={buttonSelectedStyle}
        buttonBorder={styles.between}
        buttonLeftRadius={styles.first}
        buttonRightRadius={styles.last}
        textStyle={[styles.label, items.length > 4 && styles.narrowLabel, textStyle]}
        onPress={(label) => onChange(rawItems[items.indexOf(label)]!)}
      />
      {disabled ? <Veil /> : null}
    </PaperView>
  );
};
