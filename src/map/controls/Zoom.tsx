import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import {
  ButtonColor,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  getShadowStyleObj,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { onZoom } from '../model/cameraActions';

const RADIUS = 8;

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) => {
  const backgroundColor = UI1Default.surface;
  const square = { borderRadius: 0, backgroundColor };
  return StyleSheet.create({
    pair: { ...getShadowStyleObj('E3'), borderRadius: RADIUS, backgroundColor },
    upper: { ...square, borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
    lower: { ...square, borderBottomLeftRadius: RADIUS, borderBottomRightRadius: RADIUS },
  });
});

export const Zoom = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={[styles.pair, style]}>
      <GorlinIconButton
        iconName={GorlinIcons.Add}
        color={ButtonColor.UI1}
        containerStyle={styles.upper}
        accessibilityLabel={t('zoom_in')}
        onPress={() => dispatch(onZoom(1))}
      />
      <GorlinIconButton
        iconName={GorlinIcons.Minus}
        color={ButtonColor.UI1}
        containerStyle={styles.lower}
        accessibilityLabel={t('zoom_out')}
        onPress={() => dispatch(onZoom(-1))}
      />
    </View>
  );
};
