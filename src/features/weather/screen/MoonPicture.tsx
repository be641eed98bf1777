import { View } from 'react-native';
import { GorlinIcon, type GorlinIconsType } from '@/design';
import { useDrawingStyle } from '@/design/theme/usePictureStyle';
import type { Position } from '@/measures/geodesy';
import { isNorthernHemisphere } from '../sky/moonPhase';

interface Props {
  image: GorlinIconsType;
  size: number;
  /** From where one looks at it. */
  location: Position;
  testID: string;
}

export const MoonPicture = ({ image, size, location, testID }: Props) => (
  <View
    testID={testID}
    style={[
      useDrawingStyle(),
      { transform: [{ rotate: isNorthernHemisphere(location) ? '0deg' : '180deg' }] },
    ]}
  >
    <GorlinIcon name={image} size={size} />
  </View>
);
