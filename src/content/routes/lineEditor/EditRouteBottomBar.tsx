import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MapOverlayHelperText } from '@/chart/view/MapOverlayHelperText';
import { i18n, t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import type { DistanceUnit } from '@/measures/units';
import { platform } from '@/platform';
import {
  type ComposedTheme,
  getDefaultBoxShadow,
  PaperButtonRound,
  PaperText,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import {
  OrvaneRoutesEditRouteBottomBar as ids,
  OrvaneMapOverlayAutoRouteBottomBar,
} from '@/ui/testIds/routes';
import { getRouteDistanceString, getRouteDurationString } from '../routeTravel';
import type { DrawnLine } from './editRouteState';

const HEIGHT = 110;

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    frame: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      minHeight: HEIGHT,
      pointerEvents: 'box-none',
    },
    tip: { marginBottom: 12 },
    box: {
      ...getDefaultBoxShadow(theme),
      minHeight: HEIGHT,
      justifyContent: 'center',
      gap: 8,
      paddingHorizontal: 16,
      backgroundColor: theme.colors.background,
    },
    text: { fontSize: 20, lineHeight: 32 },
    actions: { flexDirection: 'row', gap: 4 },
    action: { minWidth: 100, paddingHorizontal: 12 },
    actionText: { maxWidth: '100%' },
  });
type Styles = ThemedStyles<ReturnType<typeof createStyles>>;

interface RouteAction {
  title: string;
  action: () => void;
  testID?: string;
  /** Filled. */
  inverse?: boolean;
}

interface InfoProps {
  routeActions: RouteAction[];
  /** Knots. */
  speed?: number;
  waypoints: readonly Coordinates[];
  verticalUnit: DistanceUnit;
}

/** How long a route takes, how far it goes, and what can be done with it. */
export const RouteInfoBar = withThemedStyles(createStyles)(function RouteInfoBar({
  styles,
  routeActions,
  speed,
  waypoints,
  verticalUnit,
}: InfoProps & Styles) {
  const duration = getRouteDurationString(waypoints, speed, i18n);
  const distance = getRouteDistanceString(waypoints, verticalUnit, i18n);
  const summary = `${duration} (${distance})`;
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.box, { paddingBottom: bottom }]}>
      <PaperText numberOfLines={1} style={styles.text} testID={OrvaneMapOverlayAutoRouteBottomBar.ROUTE_INFO}>
        {summary}
      </PaperText>
      <View style={styles.actions}>
        {routeActions.map(({ title, action, ...button }) => (
          <PaperButtonRound
            key={title}
            {...button}
            text={title.toUpperCase()}
            textStyle={styles.actionText}
            containerStyle={styles.action}
            onPress={action}
          />
        ))}
      </View>
    </View>
  );
});

/** What to do next; browsers work as Android phones do. */
export const getHelperText = (hasRoute: boolean): string => {
  if (!hasRoute) {
    return t('create_route_no_waypoints_helper_text');
  }
  return t(
    platform().device.os === 'android'
      ? 'create_route_waypoints_created_helper_text_android'
      : 'create_route_waypoints_created_helper_text_ios',
  );
};

interface Props extends Pick<InfoProps, 'speed' | 'verticalUnit'> {
  editRoute?: DrawnLine;
  saveRoute: () => void;
}

/** The foot of the older editor. */
export const OrvaneRoutesEditRouteBottomBar = memo(
  withThemedStyles(createStyles)(function EditRouteBottomBar({
    styles,
    editRoute,
    saveRoute,
    ...info
  }: Props & Styles) {
    const waypoints = editRoute?.geometry.coordinates ?? [];
    return (
      <View style={styles.frame} testID={computeTestID(ids.BOTTOM_BAR_VIEW, waypoints.length)}>
        <MapOverlayHelperText autoHide text={getHelperText(waypoints.length > 0)} style={styles.tip} />
        {editRoute ? (
          <RouteInfoBar
            {...info}
            waypoints={waypoints}
            routeActions={[
              { title: t('save_route'), action: saveRoute, inverse: true, testID: ids.SAVE_BUTTON },
            ]}
          />
        ) : (
          <View style={styles.box}>
            <PaperText style={styles.text}>{t('no_waypoints')}</PaperText>
          </View>
        )}
      </View>
    );
  }),
);
