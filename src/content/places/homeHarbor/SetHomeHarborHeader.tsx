import { StyleSheet, View } from 'react-native';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';
import { SetHomeHarborCheckOutFlow as ids } from '@/ui/testIds/mapOverlays';
import { clearHomeHarborStateAndGoBack } from './setupSteps';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    bar: {
      ...getShadowStyleObj('E3'),
      flexDirection: 'row',
      alignItems: 'center',
      marginHorizontal: 8,
      borderRadius: 8,
      backgroundColor: UI1Default.surface,
    },
    // Equally wide, so that the title stands in the middle with all the room that it needs.
    side: { flex: 1 },
    title: { flexShrink: 1, textAlign: 'center' },
  }),
);

export const SetHomeHarborHeader = () => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={styles.bar}>
      <View style={styles.side}>
        <GorlinIconButton
          iconName={GorlinIcons.ChevronLeft}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1}
          accessibilityLabel={t('back')}
          onPress={() => dispatch(clearHomeHarborStateAndGoBack())}
          testID={ids.BACK_BUTTON}
        />
      </View>
      <GorlinText role="heading" variant={TextVariant.BodyBold} numberOfLines={1} style={styles.title}>
        {t('home_harbor')}
      </GorlinText>
      <View style={styles.side} />
    </View>
  );
};
