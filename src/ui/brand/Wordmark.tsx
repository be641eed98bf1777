import { Path, Svg } from 'react-native-svg';
import { NATIVE_APP_IDENTIFIER, nameTransform } from '@/core/config/edition';
import { type AppIdentifier, EDITIONS } from '@/core/config/editions';
import { WORDMARKS } from './wordmarks';

interface Props {
  width: number;
  height: number;
  color: string;
  /** Another edition's, for a device of that brand. */
  brand?: AppIdentifier;
}

/** The edition's name as large as it fits. */
export const Wordmark = ({ color, brand = NATIVE_APP_IDENTIFIER, ...size }: Props) => {
  const { width, height, path } = WORDMARKS[brand];
  return (
    <Svg
      {...size}
      viewBox={`0 0 ${width} ${height}`}
      role="img"
      aria-label={nameTransform(EDITIONS[brand].APP_NAME)}
    >
      <Path d={path} fill={color} />
    </Svg>
  );
};
