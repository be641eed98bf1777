import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { HomeHarbor } from '@/core/session/user';
import { GorlinRipple, GorlinSvg, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { i18n } from '@/i18n/texts';
import type { CoordinatesMode } from '@/measures/coordinates';
import { localizeCoordinatesUnit } from '@/measures/readable';
import type { RoutePlace } from '../../route';
import { RoutePointPositionStatus } from '../../routeDrawing';
import { DESTINATION_ICON, ROUTE_POINT_ICON, START_ICON } from './pointIcons';
import { getDefaultRoutePlaceTitle, getRouteInputText, type PositionStatus, variantOf } from './pointTitles';
import { LEFT_ELEMENT_WIDTH, ROW_HEIGHT } from './rowLayout';

interface Props {
  pointStatus: PositionStatus;
  routePlace: RoutePlace | undefined;
  coordinatesUnit: CoordinatesMode;
  /** Along the route, from 1. */
  position: number;
  highlighted?: boolean;
  isSelected?: boolean;
  location?: { longitude: number; latitude: number } | null;
  homeHarbor?: HomeHarbor;
  suppressModifying?: boolean;
  isSummaryViewOnly?: boolean;
  onSelectPlace?: (place: RoutePlace, status: PositionStatus, position: number) => void;
}

const ICONS = {
  [RoutePointPositionStatus.Start]: START_ICON,
  [RoutePointPositionStatus.InBetween]: ROUTE_POINT_ICON,
  [RoutePointPositionStatus.End]: DESTINATION_ICON,
};

/** One of the user's points of a route. */
export const BottomSheetRoutePointRow = memo(function BottomSheetRoutePointRow({
  pointStatus,
  routePlace,
  coordinatesUnit,
  position,
  highlighted = false,
  isSelected = false,
  location,
  homeHarbor,
  suppressModifying = false,
  isSummaryViewOnly = false,
  onSelectPlace,
}: Props) {
  const { gorlinChips, userContentColors } = useGorlinTheme().theme;
  const variant = variantOf(pointStatus);
  const title = getDefaultRoutePlaceTitle(position, variant);
  const name = getRouteInputText({
    index: position,
    place: routePlace,
    location,
    homeHarbor,
    routePointVariant: variant,
  });
  const [longitude = 0, latitude = 0] = routePlace?.geometry.coordinates ?? [];
  const lines =
    isSummaryViewOnly || isSelected
      ? localizeCoordinatesUnit([longitude, latitude], coordinatesUnit, i18n, false)
      : [];
  const parts = (
    <>
      <View style={styles.icon}>
        <GorlinSvg
          xmlSvgSrc={ICONS[pointStatus]}
          color={highlighted ? userContentColors.routesBuilding : userContentColors.routesActive}
        />
      </View>
      <View style={styles.texts}>
        <GorlinText numberOfLines={1}>{title}</GorlinText>
        {name && name !== title ? (
          <GorlinText
            variant={TextVariant.Label1Regular}
            color={gorlinChips.UI1Default.subOn}
            numberOfLines={1}
          >
            {name}
          </GorlinText>
        ) : null}
      </View>
      <View style={styles.position}>
        {lines.map((line) => (
          <GorlinText key={line} variant={TextVariant.Display6}>
            {line}
          </GorlinText>
        ))}
      </View>
    </>
  );
  return suppressModifying || !onSelectPlace ? (
    <View style={styles.row}>{parts}</View>
  ) : (
    <GorlinRipple
      style={styles.row}
      rippleColor={gorlinChips.UI1Pressed.surface}
      selected={isSelected}
      onPress={() => routePlace && onSelectPlace(routePlace, pointStatus, position)}
    >
      {parts}
    </GorlinRipple>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: ROW_HEIGHT },
  icon: { width: LEFT_ELEMENT_WIDTH, alignItems: 'center', zIndex: 1 },
  texts: { flex: 1, marginLeft: 12 },
  position: { alignItems: 'flex-end' },
});
