import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';

interface Props {
  isFlashing?: boolean;
  /** Milliseconds for which it is seen, and not seen. */
  duration?: number;
  testID?: string;
  children: ReactNode;
}

/** Comes and goes, so that it is noticed. */
export const FlashingView = ({ isFlashing = false, duration = 1000, testID, children }: Props) => {
  const [isHidden, setHidden] = useState(false);
  useEffect(() => {
    if (!isFlashing) {
      return;
    }
    const timer = setInterval(() => setHidden((was) => !was), duration);
    return () => {
      clearInterval(timer);
      setHidden(false);
    };
  }, [isFlashing, duration]);
  return (
    <View testID={testID} style={{ opacity: isHidden ? 0 : 1 }}>
      {children}
    </View>
  );
};
