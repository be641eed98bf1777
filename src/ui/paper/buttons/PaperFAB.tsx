import type { ComponentProps } from 'react';
import { FAB } from 'react-native-paper';
import { type ThemeProp, withTheme } from '../theme/withTheme';

type PlatformProps = ComponentProps<typeof FAB>;

interface PaperFABProps extends Omit<PlatformProps, 'theme' | 'color' | 'icon'> {
  /** The name of an icon, or a picture. */
  icon: NonNullable<PlatformProps['icon']>;
  iconTintColor?: string;
}

/** Disabled, only its icon fades: the button stays in sight over the map. */
export const PaperFAB = withTheme(function PaperFAB({
  theme,
  disabled = false,
  onPress,
  small = false,
  size,
  iconTintColor,
  ...button
}: PaperFABProps & ThemeProp) {
  return (
    <FAB
      {...button}
      theme={theme}
      size={small ? 'small' : size}
      disabled={false}
      onPress={disabled ? undefined : onPress}
      color={iconTintColor ?? (disabled ? theme.colors.disabled : undefined)}
    />
  );
});
