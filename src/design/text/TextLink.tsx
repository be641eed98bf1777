import type { KeyboardEvent } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

interface Props {
  children: string;
  style: StyleProp<TextStyle>;
  onPress: () => void;
}

/** Pressable words inside a text. */
export const TextLink = ({ onPress, ...props }: Props) => {
  // A browser neither stops at pressable words with the Tab key nor follows them with Enter by itself.
  const keyboard = {
    tabIndex: 0,
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key === 'Enter') onPress();
    },
  };
  return <Text {...props} {...keyboard} role="link" onPress={onPress} />;
};
