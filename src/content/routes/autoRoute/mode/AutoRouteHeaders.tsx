import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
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
  TitleText,
  useGorlinTheme,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';
import { PaperProgress } from '@/ui/paper';
import { OrvaneMapAutoRouteSearchHeader as ids } from '../../routeTestIds';
import {
  deactivateAutoRouteAndGoBack,
  goBackToAutoRouteMode,
  reverseAutoRoute,
} from '../autoRouteOperations';
import { getIsAutoRouteLoading, getStartAndDestinationWaypoints } from '../autoRouteState';

const stylesOf = perTheme((theme: GorlinTheme) => {
  const { surface, subOn } = theme.gorlinChips.UI1Default;
  return StyleSheet.create({
    header: {
      ...getShadowStyleObj('E2'),
      ...raisedEdge(theme),
      flexDirection: 'row',
      alignItems: 'center',
      marginHorizontal: 8,
      borderRadius: 12,
      backgroundColor: surface,
    },
    ends: { flex: 1, paddingVertical: 12, gap: 8 },
    title: { flex: 1 },
    start: { color: subOn },
    progress: { position: 'absolute', left: 12, right: 12, bottom: 0 },
  });
});

const plain = { mode: ButtonMode.Text, color: ButtonColor.UI1 };

const Progress = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  return useSelector(getIsAutoRouteLoading) ? (
    <View style={styles.progress} testID={ids.PROGRESS_BAR}>
      <PaperProgress />
    </View>
  ) : null;
};

/** Between which places routes are offered. */
export const AutoRouteHeader = () => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  const [start, destination] = useSelector(getStartAndDestinationWaypoints);
  return (
    <View style={styles.header}>
      <GorlinIconButton
        {...plain}
        iconName={GorlinIcons.ChevronLeft}
        accessibilityLabel={t('back')}
        testID={ids.BACK_BUTTON}
        onPress={() => dispatch(deactivateAutoRouteAndGoBack())}
      />
      <View style={styles.ends}>
        <GorlinText numberOfLines={1} style={styles.start} testID={ids.START_POINT_TEXT}>
          {start?.title}
        </GorlinText>
        <GorlinText numberOfLines={1} testID={ids.DESTINATION_POINT_TEXT}>
          {destination?.title}
        </GorlinText>
      </View>
      <GorlinIconButton
        {...plain}
        iconName={GorlinIcons.Switch}
        accessibilityLabel={t('swap_start_and_destination')}
        testID={ids.SWAP_VERTICAL_BUTTON}
        onPress={() => dispatch(reverseAutoRoute())}
      />
      <GorlinIconButton
        {...plain}
        iconName={GorlinIcons.Settings}
        accessibilityLabel={t('routing')}
        onPress={() => navigationUtils.navigate('AutoRouteSettingsScreen')}
      />
      <Progress />
    </View>
  );
};

export const ModifyAutoRouteHeader = () => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={styles.header}>
      <GorlinIconButton
        {...plain}
        iconName={GorlinIcons.ChevronLeft}
        accessibilityLabel={t('back')}
        testID={ids.BACK_BUTTON}
        onPress={() => dispatch(goBackToAutoRouteMode())}
      />
      <TitleText variant={TextVariant.Header1} numberOfLines={1} style={styles.title}>
        {t('modify_route')}
      </TitleText>
      <Progress />
    </View>
  );
};
