import { type StyleProp, View, type ViewStyle } from 'react-native';
import { PRIMARY_BRAND_COLOR } from '@/core/config/edition';
import { type ThemeProp, withTheme } from '@/ui/paper';
import { getLargeLogoSize, getMediumLogoSize, getSmallLogoSize } from './logoSizes';
import { Wordmark } from './Wordmark';

interface Props {
  /** Small unless one of these. */
  size?: 'large' | 'medium' | (string & {});
  /** For a picture that is dark in every theme. */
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
  negative = false,
  style,
}: Props & ThemeProp) {
  const { width, height } = sizeOf(size);
  const onLight = negative ? theme.colors.white : PRIMARY_BRAND_COLOR;
  // Brands are blue, and that would cost the eyes their night sight.
  const color = theme.dark ? theme.colors.text : onLight;
  return (
    <View style={[{ width, height }, style]}>
      <Wordmark width={width} height={height} color={color} />
    </View>
  );
});
