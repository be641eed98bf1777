/*
 * Draws a round, bordered picture in the theme's colours, or just the empty circle when there is
 * no source.
 */
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';

interface PaperAvatarProps {
  imageSource?: ImageSourcePropType;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

export const PaperAvatar = withTheme(function PaperAvatar({
  theme: { colors },
  imageSource,
  style,
  imageStyle,
}: PaperAvatarProps & ThemeProp) {
  const ground = { backgroundColor: colors.background, borderColor: colors.divider };
  return (
    <View style={[styles.frame, ground, style]}>
      {imageSource ? <Image source={imageSource} style={[styles.picture, imageStyle]} /> : null}
    </View>
  );
});

/**
 * The border lies inside the frame's 64, which leaves 64 - 2 × 1 = 62 for the picture; its radius
 * is half of that, 31.
 */
const styles = StyleSheet.create({
  frame: {
    width: 64,
    height: 64,
    borderRadius: 32,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 62, height: 62, borderRadius: 31 },
});
