import Color from 'color';
import type { ReactNode } from 'react';
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useGorlinTheme } from '@/design';

const GRADIENT = Platform.OS === 'web' ? 'backgroundImage' : 'experimental_backgroundImage';

/** A bar of buttons at the foot of a sheet, whose content fades out behind it. */
export const FadingBar = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View
      style={[
        styles.bar,
        { [GRADIENT]: `linear-gradient(to bottom, ${Color(surface).alpha(0).string()}, ${surface})` },
        style,
      ]}
    >
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ bar: { pointerEvents: 'box-none' } });
