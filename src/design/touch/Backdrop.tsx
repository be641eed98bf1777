import { useId } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { isUnsteadyTouch } from './unsteadyPress';

interface Props {
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** Lies beside something that is open, and closes it. To a keyboard and a screen reader it is nothing. */
export const Backdrop = ({ style, onPress }: Props) => {
  const own = useId();
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      style={style}
      onPress={(event) => {
        if (!isUnsteadyTouch(event, own)) {
          onPress?.();
        }
      }}
    />
  );
};
