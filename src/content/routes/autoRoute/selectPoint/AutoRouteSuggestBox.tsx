import { StyleSheet, View } from 'react-native';
import type { HomeHarbor } from '@/core/session/user';
import { t } from '@/i18n/texts';
import {
  type ComposedTheme,
  getDefaultBoxShadow,
  PaperDivider,
  PaperIcon,
  PaperText,
  PaperTouchableRipple,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { OrvaneAutoRouteSelectPointSuggestBox as ids } from '../../routeTestIds';

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    box: {
      ...getDefaultBoxShadow(theme),
      marginHorizontal: 8,
      marginBottom: 8,
      borderRadius: 8,
      backgroundColor: theme.colors.background,
    },
    row: { flexDirection: 'row', alignItems: 'center', height: 62 },
    icon: { margin: 12 },
    texts: { flex: 1, marginLeft: 4, gap: 4 },
    title: { fontWeight: '500' },
    subtitle: { fontSize: 12 },
    invitation: { color: theme.colors.primary },
  });
type Styles = ThemedStyles<ReturnType<typeof createStyles>>;

interface ItemProps {
  title: string;
  subtitle?: string;
  /** The subtitle asks the user to press. */
  isInvitation?: boolean;
  icon: CommunityIconName;
  onPress: () => void;
  testID: string;
}

export const AutoRouteSuggestBoxItem = withThemedStyles(createStyles)(function AutoRouteSuggestBoxItem({
  theme,
  styles,
  title,
  subtitle,
  isInvitation = false,
  icon,
  onPress,
  testID,
}: ItemProps & Styles) {
  return (
    <>
      <PaperDivider />
      <PaperTouchableRipple onPress={onPress} testID={testID}>
        <View style={styles.row}>
          <PaperIcon name={icon} size={24} color={theme.colors.textSecondary} style={styles.icon} />
          <View style={styles.texts}>
            <PaperText numberOfLines={1} style={styles.title}>
              {title}
            </PaperText>
            {subtitle ? (
              <PaperText numberOfLines={1} style={[styles.subtitle, isInvitation && styles.invitation]}>
                {subtitle}
              </PaperText>
            ) : null}
          </View>
        </View>
      </PaperTouchableRipple>
    </>
  );
});

interface Props {
  homeHarbor?: HomeHarbor & { title?: string };
  onHomeHarborPress: () => void;
  suggestSelectCurrentLocation: boolean;
  onSelectCurrentLocation: () => void;
  onSelectFromMap: () => void;
}

/** Quick ways to an end of a route, before anything is typed. */
export const AutoRouteSuggestBox = withThemedStyles(createStyles)(function AutoRouteSuggestBox({
  styles,
  homeHarbor,
  onHomeHarborPress,
  suggestSelectCurrentLocation,
  onSelectCurrentLocation,
  onSelectFromMap,
}: Props & Styles) {
  const harborName = homeHarbor?.name || homeHarbor?.title || '';
  return (
    <View style={styles.box}>
      {homeHarbor ? (
        <AutoRouteSuggestBoxItem
          title={harborName}
          subtitle={t('home_harbor')}
          icon="home"
          testID={computeTestID(ids.HOME_HARBOUR_BUTTON, harborName)}
          onPress={onHomeHarborPress}
        />
      ) : (
        <AutoRouteSuggestBoxItem
          title={t('no_home_harbor_set')}
          subtitle={t('tap_here_to_set_home_harbor')}
          isInvitation
          icon="home"
          testID={ids.NO_HOME_HARBOUR_BUTTON}
          onPress={onHomeHarborPress}
        />
      )}
      {suggestSelectCurrentLocation ? (
        <AutoRouteSuggestBoxItem
          title={t('your_current_location')}
          icon="crosshairs-gps"
          testID={ids.YOUR_LOCATION_BUTTON}
          onPress={onSelectCurrentLocation}
        />
      ) : null}
      <AutoRouteSuggestBoxItem
        title={t('select_from_map')}
        icon="map-marker"
        testID={ids.SELECT_FROM_MAP_BUTTON}
        onPress={onSelectFromMap}
      />
    </View>
  );
});
