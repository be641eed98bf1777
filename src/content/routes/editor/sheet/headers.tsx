import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinMenu,
  TextVariant,
  TitleText,
} from '@/design';
import { t } from '@/i18n/texts';
import { RouteEditActionOption } from '../editorOptions';
import { closeRoutingWithConfirmationCheck, navigateBack } from '../editRouteActions';
import { getRouteData, setEditRouteData } from '../routeEditorState';
import { askForName } from './askForName';

/** Leaves the making of a route. */
export const RoutingHeaderCloseIcon = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Cross}
      mode={ButtonMode.Text}
      color={ButtonColor.Neutral}
      accessibilityLabel={t('close')}
      containerStyle={styles.close}
      onPress={() => dispatch(closeRoutingWithConfirmationCheck())}
    />
  );
};

/** The name of the route, which can be changed here. */
export const RoutesEditorBottomSheetHeaderTitle = () => {
  const dispatch = useAppDispatch();
  const { name } = useSelector(getRouteData);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const rename = () =>
    askForName(t('route'), name ?? '', (entered) =>
      dispatch(setEditRouteData({ name: entered, isTitleValid: true })),
    );
  return (
    <View style={styles.title}>
      <GorlinIconButton
        iconName={GorlinIcons.ChevronLeft}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('back')}
        onPress={() => dispatch(navigateBack())}
      />
      <TitleText variant={TextVariant.Header1} numberOfLines={1} style={styles.name}>
        {name ? t('routing_editor_route', { name }) : t('routing_editor_route_default')}
      </TitleText>
      <GorlinMenu
        isVisible={isMenuOpen}
        onRequestClose={() => setIsMenuOpen(false)}
        items={[{ title: t(RouteEditActionOption.Rename), onPress: rename }]}
        AnchorElement={
          <GorlinIconButton
            iconName={GorlinIcons.Utility}
            mode={ButtonMode.Text}
            color={ButtonColor.UI1}
            accessibilityLabel={t('more')}
            onPress={() => setIsMenuOpen(true)}
          />
        }
      />
    </View>
  );
};

/** The way back from the weather over a route that is being made. */
export const RoutesEditOverviewMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.header}>
      <GorlinIconButton
        iconName={GorlinIcons.ChevronLeft}
        color={ButtonColor.UI1}
        accessibilityLabel={t('back')}
        onPress={() => dispatch(popMapOverlayRootMode())}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  close: { marginRight: 4 },
  title: { flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1 },
  header: { height: 48, alignItems: 'flex-start', paddingLeft: 8 },
});
