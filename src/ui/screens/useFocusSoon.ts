import { useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/** While a screen still comes in, phones don't open the keyboard. */
const DELAY = 100;

/** For a field that is to be written in at once. */
export const useFocusSoon = (isWanted = true) => {
  const input = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => isWanted && input.current?.focus(), DELAY);
    return () => clearTimeout(timer);
  }, [isWanted]);
  return input;
};
