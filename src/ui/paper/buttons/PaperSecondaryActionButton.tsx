/*
 * Draws a circle holding a picture or an icon, with an optional caption, all of it one touch area.
 * A picture wins over an icon name when both are given. The circle and the icon take their colours
 * from the theme unless the caller gives others.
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
import { type CommunityIconName, PaperIcon } from '../icons/PaperIcon';
import { PaperText } from '../text/PaperText';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { DimmingTouchable, type DimmingTouchableProps } from '../touch/PaperTouchableOpacity';

interface PaperSecondaryActionButtonProps extends Pick<DimmingTouchableProps, 'onPress'> {
  /**
   * Serves as the accessibility label of the whole button as well as the caption.
   */
  text?: string;
  /**
   * Has a default, so a button given neither icon nor picture still shows something in its circle.
   */
  iconName?: CommunityIconName;
  iconColor?: string;
  /** A picture in place of the icon. */
  iconImageSrc?: ImageSourcePropType;
  wrapperStyles?: StyleProp<ViewStyle>;
  /**
   * Follows the circle's own styles, so it can replace the border colour or the size.
   */
  iconWrapperStyles?: StyleProp<ViewStyle>;
  iconImageStyles?: StyleProp<ImageStyle>;
  /** Of the icon: a button with a picture has none. */
  testID?: string;
}

/** A round action with its caption below. */
export const PaperSecondaryActionButton = withTheme(function PaperSecondaryActionButton({
  theme: { colors },
  text,
  iconName = 'alert-octagon',
  iconColor = colors.textSecondary,
  iconImageSrc,
  wrapperStyles,
  iconWrapperStyles,
  iconImageStyles,
  testID,
  onPress,
}: PaperSecondaryActionButtonProps & ThemeProp) {
  return (
    <DimmingTouchable accessibilityLabel={text} onPress={onPress} style={[styles.button, wrapperStyles]}>
      <View style={[styles.circle, { borderColor: colors.border }, iconWrapperStyles]}>
        {iconImageSrc ? (
          <Image source={iconImageSrc} resizeMode="contain" style={[styles.picture, iconImageStyles]} />
        ) : (
          <PaperIcon name={iconName} color={iconColor} testID={testID} />
        )}
      </View>
      {text ? <PaperText style={[styles.caption, { color: colors.textSecondary }]}>{text}</PaperText> : null}
    </DimmingTouchable>
  );
});

/**
 * The button is wider than its circle to give the caption room: (70 - 44) / 2 = 13 more on each
 * side before the text wraps.
 */
const styles = StyleSheet.create({
  button: { width: 70, alignItems: 'center' },
  circle: {
    width: 44,
    height: 44,
    borderRadius: 22,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 44, height: 44 },
  caption: { marginTop: 12, fontSize: 12, textAlign: 'center' },
});
