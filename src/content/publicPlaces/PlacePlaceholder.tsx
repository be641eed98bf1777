import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { PLACE_CATEGORIES_ICONS } from '../places/icons/categoryPictures';

/** Sky, far hills, near hills, water. */
const LIGHTS = [
  ['#f6d9bd', '#c2a3a5', '#8a7a8c', '#7c93ab'],
  ['#cfe6f3', '#8fb0bb', '#5d8675', '#3f86a8'],
  ['#8fa3c4', '#66789b', '#3d4f6d', '#30557a'],
] as const;

const withCapital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

interface Props {
  /** As `getPlaceholder` names it. */
  picture: string;
  style?: StyleProp<ViewStyle>;
}

/** A shore with the sign of what there is, for places of which nobody has taken a photo. */
export const PlacePlaceholder = memo(function PlacePlaceholder({ picture, style }: Props) {
  const [group = '', number] = picture.split('-');
  const [sky, far, near, water] = LIGHTS[Number(number) - 1] ?? LIGHTS[0];
  return (
    <View style={[styles.frame, style, usePictureStyle()]}>
      <Svg
        width="100%"
        height="100%"
        viewBox="0 0 80 80"
        preserveAspectRatio="xMidYMid slice"
        style={StyleSheet.absoluteFill}
      >
        <Rect width={80} height={80} fill={sky} />
        <Path fill={far} d="M0 44C10 32 22 30 34 40C44 30 62 24 80 38V60H0Z" />
        <Path fill={near} d="M0 54C14 44 26 46 40 52C54 44 68 46 80 50V60H0Z" />
        <Rect y={55} width={80} height={25} fill={water} />
      </Svg>
      <Image source={PLACE_CATEGORIES_ICONS[withCapital(group)]} resizeMode="contain" style={styles.sign} />
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  sign: { width: 36, height: 36 },
});
