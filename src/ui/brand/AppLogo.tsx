import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PRIMARY_BRAND_COLOR } from '@/app/edition';
import { type ThemeProp, withTheme } from '@/ui/paper';
import { getLargeLogoSize, getMediumLogoSize, getSmallLogoSize } from './logoSizes';
import { Wordmark } from './Wordmark';

interface Props {
  /** Small unless one of these. */
  size?: 'large' | 'medium' | (string & {});
  /** For dark grounds; follows the theme unless given. */
  negative?: boolean;
  style?: StyleProp<ViewStyle>;
}

const sizeOf = (size?: string) => {
  if (size === 'large') return getLargeLogoSize();
  return size === 'medium' ? getMediumLogoSize() : getSmallLogoSize();
};

export const AppLogo = withTheme(function AppLogo({
  theme,
  size,
  negative = theme.dark,
  style,
}: Props & ThemeProp) {
  const { width, height } = sizeOf(size);
  const onDark = theme.dark ? theme.colors.text : theme.colors.white;
  const color = negative ? onDark : PRIMARY_BRAND_COLOR;
  return (
    <View style={[{ width, height }, style]}>
      <Wordmark width={width} height={height} color={color} />
    </View>
  );
});
