/*
 * Draws a settings row with an optional icon, a pressable text area and a checkbox beside it. The
 * row holds no state: both the text and the box call the same onPress, and the owner answers with
 * a new `checked`. The text area and the box are siblings, so one press is reported once.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { FOR_FINGERS } from '@/design/touch/holdsControls';
import { PaperCheckbox } from '../choice/PaperCheckbox';
import { IconCircle } from '../icons/IconCircle';
import type { CommunityIconName } from '../icons/PaperIcon';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';
import { RowTexts } from './RowTexts';

interface PaperToggleItemProps {
  title?: string;
  subtitle?: string;
  checked?: boolean;
  /** Called by a press on the text or the box, also while disabled: the owner decides what a press means then. */
  onPress?: () => void;
  primaryIcon?: CommunityIconName;
  /**
   * Like the backdrop styles, of use only with a primaryIcon; without one, the text area is inset
   * by 15 instead.
   */
  primaryIconColor?: string;
  primaryIconBackdropStyles?: StyleProp<ViewStyle>;
  uncheckedColor?: string;
  /**
   * The text area then remains the only thing to press, and nothing in the row shows the state
   * unless `children` do.
   */
  hideCheckbox?: boolean;
  /**
   * Passed on to the box, but not to the text area, which only stops dimming under the finger and
   * still reports its press.
   */
  disabled?: boolean;
  /** Drawn after the texts. */
  children?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Goes to the pressable area around the texts, so it takes layout styles. The look of the title
   * is set by titleStyle.
   */
  textStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Names the text area. A checked box adds "_true" to it, such as "AIM_true"; an unchecked box
   * has no id, so its absence tells the state in a test.
   */
  testID?: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      height: 64,
      backgroundColor: colors.background,
    },
    circle: { marginHorizontal: 16 },
    inset: { paddingLeft: 15 },
    area: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center' },
    checkbox: { marginLeft: 16, marginRight: 16 },
  });

/** A setting that is on or off. */
export const PaperToggleItem = withThemedStyles(createStyles)(function PaperToggleItem({
  theme,
  styles,
  title,
  subtitle,
  checked = false,
  hideCheckbox = false,
  disabled = false,
  onPress,
  testID,
  children,
  ...row
}: PaperToggleItemProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View style={[styles.row, row.containerStyle]}>
      {row.primaryIcon ? (
        <IconCircle
          icon={row.primaryIcon}
          color={row.primaryIconColor}
          style={[styles.circle, row.primaryIconBackdropStyles]}
        />
      ) : null}
      <DimmingTouchable
        {...(hideCheckbox ? undefined : FOR_FINGERS)}
        activeOpacity={disabled ? 1 : undefined}
        onPress={onPress}
        testID={testID}
        style={[styles.area, !row.primaryIcon && styles.inset, row.textStyle]}
      >
        <RowTexts title={title} subtitle={subtitle} titleStyle={row.titleStyle} />
        {children}
      </DimmingTouchable>
      {hideCheckbox ? null : (
        <PaperCheckbox
          checked={checked}
          color={theme.colors.primary}
          uncheckedColor={row.uncheckedColor}
          disabled={disabled}
          accessibilityLabel={title}
          testID={testID && checked ? `${testID}_true` : undefined}
          style={styles.checkbox}
          onPress={onPress}
        />
      )}
    </View>
  );
});
