import { type Ref, useCallback, useRef } from 'react';
import type { TextInput } from 'react-native';

/** A reference to the platform's text input for the control itself, which its owner's reference follows. */
export const useSharedInput = (owner?: Ref<TextInput>) => {
  const input = useRef<TextInput>(null);
  const attach = useCallback(
    (shown: TextInput | null) => {
      input.current = shown;
      const release = typeof owner === 'function' ? owner(shown) : undefined;
      if (owner && typeof owner === 'object') owner.current = shown;
      // An owner that hands back a way to release it isn't called with null.
      return release
        ? () => {
            input.current = null;
            release();
          }
        : undefined;
    },
    [owner],
  );
  return { input, attach };
};
