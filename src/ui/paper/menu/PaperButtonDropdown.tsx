/*
 * Joins a text button to PopupMenu: the menu owns the open state and lends the button a function
 * that opens it. All props except the button's own pass through to the menu unchanged, so the
 * choice is reported by the menu directly.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { PaperButton } from '../buttons/PaperButton';
import { type MenuChoice, PopupMenu } from './PopupMenu';

interface PaperButtonDropdownProps extends MenuChoice {
  text?: string;
  buttonStyles?: StyleProp<ViewStyle>;
  /** Of the button. */
  testID?: string;
}

/** A text button that opens a menu. */
export const PaperButtonDropdown = ({ text, buttonStyles, testID, ...menu }: PaperButtonDropdownProps) => (
  <PopupMenu
    {...menu}
    anchor={(open) => (
      <PaperButton
        text={text}
        uppercase={false}
        containerStyle={buttonStyles}
        testID={testID}
        onPress={open}
      />
    )}
  />
);
