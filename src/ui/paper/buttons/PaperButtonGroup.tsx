/*
 * Draws a row of options with at most one selected, provided the labels differ. When the caller
 * passes a value, it keeps the selection: a press goes straight to onPress, and the highlight
 * moves once value changes. Otherwise the group keeps the selection in its own state, and an
 * effect reports a change to onPress after the render. Options only draws the row and calls
 * onSelect, which leads to one of these two paths.
 */
import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { PaperText } from '../text/PaperText';
import { darken } from '../theme/colorTools';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { PaperRectRipple } from '../touch/PaperRectRipple';

interface Look {
  disabled?: boolean;
  small?: boolean;
  borderless?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  buttonSelectedStyle?: StyleProp<ViewStyle>;
  /** Of the first option. */
  buttonLeftRadius?: StyleProp<ViewStyle>;
  /** Of the last option. */
  buttonRightRadius?: StyleProp<ViewStyle>;
  /** Of every option but the last. */
  buttonBorder?: StyleProp<ViewStyle>;
  /**
   * Comes before the selected and disabled colours, so a colour given here yields to them.
   */
  textStyle?: StyleProp<TextStyle>;
  /** The owner fades the disabled group as a whole: grey labels couldn't be read under that. */
  isVeiled?: boolean;
  testID?: string;
}

interface PaperButtonGroupProps extends Look {
  /** Each label is also the option's value. */
  optionLabels: readonly string[];
  /** The selected option, if the caller keeps it; "" selects none. */
  value?: string;
  /** What the group selects first, if it keeps the selection itself. */
  defaultOption?: string;
  onPress: (label: string) => void;
}

/**
 * The end options round their own outer corners, because the group's radius doesn't clip its
 * children and a selected one would stick out with square corners.
 */
const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    group: {
      flexDirection: 'row',
      alignSelf: 'flex-start',
      borderRadius: 20,
      backgroundColor: darken(colors.background, 0.07),
    },
    option: { minWidth: 120, height: 40, justifyContent: 'center' },
    smallOption: { minWidth: 88, height: 27, justifyContent: 'center' },
    first: { borderTopLeftRadius: 20, borderBottomLeftRadius: 20 },
    last: { borderTopRightRadius: 20, borderBottomRightRadius: 20 },
    divided: { borderRightWidth: 1, borderRightColor: colors.divider },
    selected: { backgroundColor: colors.primary },
    label: {
      marginHorizontal: 3,
      fontSize: 14,
      textAlign: 'center',
      color: colors.textSecondary,
    },
    smallLabel: { fontSize: 12 },
    selectedLabel: { color: colors.background },
    disabledLabel: { color: colors.disabled },
  });

interface OptionsProps extends Look, ThemedStyles<ReturnType<typeof createStyles>> {
  labels: readonly string[];
  selected: string;
  onSelect: (label: string) => void;
}

/** Guarded as a whole: a press that isn't reported may not move the selection either. */
const Options = withPreventMultiClick(
  ({ styles, labels, selected, onSelect, disabled = false, small, testID = '', ...look }: OptionsProps) => (
    <View style={[styles.group, look.containerStyle]}>
      {labels.map((label, at) => {
        // Options are told apart by their label alone: two equal ones would both be highlighted
        // and would share a key.
        const isSelected = label === selected;
        // A single option is first and last at once, so it gets both rounded ends and no divider.
        const isLast = at === labels.length - 1;
        // The selected option has no press handler, so pressing it again reports nothing.
        return (
          <PaperRectRipple
            key={label}
            testID={`${testID}_${label}`}
            accessibilityLabel={label}
            selected={isSelected}
            disabled={disabled}
            borderless={look.borderless}
            onPress={isSelected ? undefined : () => onSelect(label)}
            style={[
              small ? styles.smallOption : styles.option,
              look.buttonStyle,
              at === 0 && [styles.first, look.buttonLeftRadius],
              isLast ? [styles.last, look.buttonRightRadius] : [styles.divided, look.buttonBorder],
              isSelected && [styles.selected, look.buttonSelectedStyle],
            ]}
          >
            <PaperText
              numberOfLines={1}
              suppressHighlighting
              style={[
                styles.label,
                small && styles.smallLabel,
                look.textStyle,
                isSelected && styles.selectedLabel,
                disabled && !look.isVeiled && styles.disabledLabel,
              ]}
            >
              {label.toUpperCase()}
            </PaperText>
          </PaperRectRipple>
        );
      })}
    </View>
  ),
  'onSelect',
);

/** A segmented row of options. */
export const PaperButtonGroup = withThemedStyles(createStyles)(function PaperButtonGroup({
  optionLabels,
  value,
  defaultOption = '',
  onPress,
  ...look
}: PaperButtonGroupProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  // The default is read at the first render only; changing it later doesn't move the selection.
  const [selectedOption, setSelectedOption] = useState(defaultOption);
  // The option the caller already knows of. It starts as the default, so mounting reports nothing.
  const reported = useRef(selectedOption);
  // Runs again whenever the caller passes a new onPress, and the comparison keeps that from
  // reporting an option twice. With "A" as the default, a press on "B" finds "B" against "A",
  // notes "B" and calls onPress("B"). A new onPress after that finds "B" against "B" and stops.
  useEffect(() => {
    if (selectedOption === reported.current) return;
    reported.current = selectedOption;
    onPress(selectedOption);
  }, [selectedOption, onPress]);

  // An empty value still belongs to the caller, so neither line may test for truthiness: with ||
  // it would bring back the group's own selection.
  return (
    <Options
      {...look}
      labels={optionLabels}
      selected={value ?? selectedOption}
      onSelect={value === undefined ? setSelectedOption : onPress}
    />
  );
});
