import type { StyleProp, ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { isCaldrinApp } from '@/core/config/edition';
import { ANNIVERSARY } from './wordmarks';

interface Props {
  width: number;
  height: number;
  /** For light grounds. */
  dark?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One brand celebrates; the others show nothing. */
export const AnniversaryLogo = ({ dark = false, ...box }: Props) =>
  isCaldrinApp() ? (
    <Svg {...box} viewBox={`0 0 ${ANNIVERSARY.width} ${ANNIVERSARY.height}`}>
      <Path d={ANNIVERSARY.path} fill={dark ? '#303F49' : 'white'} />
    </Svg>
  ) : null;
