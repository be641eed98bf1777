import { Platform, type TextInputProps } from 'react-native';

interface Opening extends Pick<TextInputProps, 'onKeyPress'> {
  onClick?: () => void;
  onFocus?: () => void;
}

/**
 * Properties for a text field that leads to another one, by a press or the Enter key. In a browser the focus alone must
 * not open that: whoever goes through the page by keyboard would never get past the field.
 */
export const opensBy = (onOpen: () => void): Opening =>
  Platform.OS === 'web'
    ? {
        onClick: onOpen,
        onKeyPress: ({ nativeEvent }) => {
          if (nativeEvent.key === 'Enter') onOpen();
        },
      }
    : { onFocus: onOpen };
