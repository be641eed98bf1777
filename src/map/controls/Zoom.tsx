import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { onZoom } from '@/chart/camera/cameraActions';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonIconShape,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  getShadowStyleObj,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    pair: { ...getShadowStyleObj('E3'), borderRadius: 8, backgroundColor: UI1Default.surface },
  }),
);

/** Both buttons lie on one ground, which has the corners. */
const onGround = { color: ButtonColor.UI1, mode: ButtonMode.Text, shape: ButtonIconShape.Square };

export const Zoom = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={[styles.pair, style]}>
      <GorlinIconButton
        iconName={GorlinIcons.Add}
        {...onGround}
        accessibilityLabel={t('zoom_in')}
        onPress={() => dispatch(onZoom(1))}
      />
      <GorlinIconButton
        iconName={GorlinIcons.Minus}
        {...onGround}
        accessibilityLabel={t('zoom_out')}
        onPress={() => dispatch(onZoom(-1))}
      />
    </View>
  );
};
