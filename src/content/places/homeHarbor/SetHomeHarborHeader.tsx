import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsLandscape } from '@/core/deviceState/screen';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';
import { getHomeHarborActiveStep } from './homeHarborState';
import { SetHomeHarborCheckOutFlow as ids } from './homeHarborTestIds';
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

const BackButton = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      onPress={() => dispatch(clearHomeHarborStateAndGoBack())}
      testID={ids.BACK_BUTTON}
    />
  );
};

/** The header gives way to a high sheet, and the way back must not go with it. */
export const SetHomeHarborSheetIcon = () => {
  const isLandscape = useSelector(getIsLandscape);
  const isHigh = useSelector(getHomeHarborActiveStep) > 0 || isLandscape;
  return isHigh ? <BackButton /> : null;
};

export const SetHomeHarborHeader = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={styles.bar}>
      <View style={styles.side}>
        <BackButton />
      </View>
      <TitleText variant={TextVariant.BodyBold} numberOfLines={1} style={styles.title}>
        {t('home_harbor')}
      </TitleText>
      <View style={styles.side} />
    </View>
  );
};
