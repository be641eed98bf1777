/*
 * Draws a row that is pressable as a whole, with texts, an optional checkbox at its start and an
 * optional icon at its end. Giving onCheck is what turns the checkbox on: it also changes the
 * props of the surface and of the texts, since a control now lies inside another. The box reports
 * to onCheck and the rest of the row to onPress. The exported component wraps Row in a guard that
 * drops a quick second onPress.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { holdsControls, namesSurface } from '@/design/touch/holdsControls';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { PaperCheckbox } from '../choice/PaperCheckbox';
import { IconCircle } from '../icons/IconCircle';
import type { CommunityIconName } from '../icons/PaperIcon';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';
import { RowTexts } from './RowTexts';

interface PaperTouchableListItemProps {
  title: string;
  titleNumberOfLines?: number;
  titleStyles?: StyleProp<TextStyle>;
  subtitle?: string;
  subtitleNumberOfLines?: number;
  /** At the row's end. */
  icon?: CommunityIconName;
  /**
   * Like the backdrop styles, ignored unless `icon` is given.
   */
  iconColor?: string;
  iconBackdropStyles?: StyleProp<ViewStyle>;
  /** With it, the row begins with a box, whose state the owner keeps. */
  onCheck?: () => void;
  /**
   * Read only when onCheck is given; by itself it draws no box.
   */
  isChecked?: boolean;
  onPress?: () => void;
  /**
   * Fades the whole row and is handed to the box too, so neither the row nor the box takes a
   * press.
   */
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 64,
      paddingHorizontal: 16,
      paddingVertical: 8,
      backgroundColor: colors.background,
    },
    disabled: { opacity: 0.4 },
    checkbox: { marginRight: 8 },
  });

/**
 * Title and subtitle are joined into one spoken label, such as "Depths, in metres"; without a
 * subtitle the label is the title alone. The box is labelled with the title only.
 */
const Row = withThemedStyles(createStyles)(function PaperTouchableListItem({
  theme,
  styles,
  title,
  subtitle,
  icon,
  onCheck,
  disabled = false,
  children,
  ...row
}: PaperTouchableListItemProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <DimmingTouchable
      {...(onCheck ? holdsControls : undefined)}
      accessibilityLabel={subtitle ? `${title}, ${subtitle}` : title}
      disabled={disabled}
      onPress={row.onPress}
      testID={row.testID}
      style={[styles.row, row.containerStyle, disabled && styles.disabled]}
    >
      {onCheck ? (
        <PaperCheckbox
          checked={row.isChecked}
          color={theme.colors.primary}
          disabled={disabled}
          accessibilityLabel={title}
          style={styles.checkbox}
          onPress={onCheck}
        />
      ) : null}
      <RowTexts
        {...(onCheck && namesSurface)}
        title={title}
        subtitle={subtitle}
        titleStyle={row.titleStyles}
        titleLines={row.titleNumberOfLines}
        subtitleLines={row.subtitleNumberOfLines}
      />
      {children}
      {icon ? <IconCircle icon={icon} color={row.iconColor} style={row.iconBackdropStyles} /> : null}
    </DimmingTouchable>
  );
});

/** A row that opens something. */
export const PaperTouchableListItem = withPreventMultiClick(Row);
