import { Path, Svg } from 'react-native-svg';
import { APP_NAME, NATIVE_APP_IDENTIFIER, nameTransform } from '@/core/config/edition';
import { WORDMARKS } from './wordmarks';

interface Props {
  width: number;
  height: number;
  color: string;
}

/** The edition's name as large as it fits. */
export const Wordmark = ({ color, ...size }: Props) => {
  const { width, height, path } = WORDMARKS[NATIVE_APP_IDENTIFIER];
  return (
    <Svg {...size} viewBox={`0 0 ${width} ${height}`} role="img" aria-label={nameTransform(APP_NAME)}>
      <Path d={path} fill={color} />
    </Svg>
  );
};
