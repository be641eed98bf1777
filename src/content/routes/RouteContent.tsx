import isEqual from 'fast-deep-equal';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection, InspectorListItem } from '@/chart/inspector/contentParts';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { checkIfOwnItem } from '@/chart/selection/selectionSelectors';
import { devError } from '@/core/liveLog/developmentLog';
import { getIsOfflineAreaNoticeEnabled } from '@/core/remoteFlags/remoteFlags';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { analyticsException } from '@/core/telemetry/reports';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { getIsRouteOrTrackInDownloadedArea } from '@/features/offlineCharts/offlineMapsState';
import { openOfflineMapsList } from '@/features/offlineCharts/openOfflineMapsList';
import { i18n, t } from '@/i18n/texts';
import { distanceString } from '@/measures/readable';
import { InspectionNotes } from '../items/InspectionNotes';
import { LegsGroupsList } from './editor/legs/LegsGroupsList';
import { useLegsInView } from './editor/legs/legsInView';
import { type GroupedRoute, transformRouteToLegsGroups } from './legsGroups';
import { ROUTE_TYPES, type Route } from './route';
import { postRouteV4Online } from './routeOperations';
import { getRouteSpeed } from './routeSpeed';
import { getAllRoutes } from './routesState';
import { getRouteDurationString } from './routeTravel';
import { routeOf } from './selectedRoute';

/** "1.89 nm" on two lines, and "2 days 22h", too. */
const Figure = ({ label, text, isFirst = false }: { label: string; text: string; isFirst?: boolean }) => {
  const [, value = '', dimension] = /^(.*?)(?: (\S+))?$/.exec(text) ?? [];
  return <InspectorListItem itemLabel={label} value={value} dimension={dimension} dividerBelow={isFirst} />;
};

/** With whom the user has shared an item. */
const OrvaneMainBottomSheetShareWidget = ({ count }: { count: number }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={styles.row}>
      <GorlinIcon name={GorlinIcons.Share} size={24} color={subOn} />
      <GorlinText>{t('shared_with_number', { count })}</GorlinText>
    </View>
  );
};

/** Leads to the charts that can be taken along: out at sea there may be no other. */
const SelectionNotice = () => (
  <View style={styles.row}>
    <TouchSurface style={styles.text} onPress={openOfflineMapsList}>
      <GorlinText variant={TextVariant.BodyRegular}>{t('download_maps_for_this_area')}</GorlinText>
    </TouchSurface>
    <GorlinButton
      text={t('download')}
      mode={ButtonMode.Text}
      shape={ButtonTextShape.Lozenge}
      onPress={openOfflineMapsList}
    />
  </View>
);

/** A route whose legs and points don't fit together: the rest of it can still be read. */
const reportWrongLegs = ({ _id }: Route, error: unknown) => {
  devError("A route has legs that don't fit together", error);
  analyticsException(new Error(`v3_route_with_wrong_legs_order error: ${error}`));
  analyticsException(`v3_route_with_wrong_legs_order ID: ${_id}`);
};

/** The points of a route that are in view: thousands would hold up everything for seconds. */
const Points = ({ legsGroups, routePlaces }: Pick<GroupedRoute, 'legsGroups' | 'routePlaces'>) => {
  const coordinatesUnit = useSelector(getCoordinatesUnitSetting);
  const verticalUnit = useSelector(getVerticalUnitsSetting);
  const { parts, measure } = useLegsInView(legsGroups, {
    rootMode: ROOT_MODE.FULL_INSPECTOR,
    isSummaryViewOnly: true,
  });
  return (
    <LegsGroupsList
      routeLegsGroups={legsGroups}
      parts={parts}
      routePlaces={routePlaces}
      coordinatesUnit={coordinatesUnit}
      verticalUnit={verticalUnit}
      onUpdateMapPosition={measure}
      suppressModifying
      isSummaryViewOnly
    />
  );
};

const hasSameLegs = (one: Route, other: Route) =>
  one === other || (isEqual(one.legs, other.legs) && isEqual(one.route_places, other.route_places));

const Legs = ({ route }: { route: Route }) => {
  // Other notes, or a copy from the cloud, leave the points as they are drawn.
  const [shown, setShown] = useState(route);
  if (!hasSameLegs(shown, route)) {
    setShown(route);
  }
  const { legsGroups, routePlaces, error } = useMemo(() => {
    try {
      return { ...transformRouteToLegsGroups(shown), error: undefined };
    } catch (error) {
      return { legsGroups: [], routePlaces: {}, error };
    }
  }, [shown]);
  useEffect(() => {
    if (error) {
      reportWrongLegs(shown, error);
    }
  }, [shown, error]);
  return legsGroups.length > 0 ? (
    <FullInspectorContentSection>
      <View style={styles.legs}>
        <Points legsGroups={legsGroups} routePlaces={routePlaces} />
      </View>
    </FullInspectorContentSection>
  ) : null;
};

const getIsNoticeShown = (state: RootState) =>
  getIsOfflineAreaNoticeEnabled(state) && !getIsRouteOrTrackInDownloadedArea(state);

/** How far a route goes and how long that takes, its notes, and its points. */
const RouteContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  const routes = useSelector(getAllRoutes);
  const verticalUnit = useSelector(getVerticalUnitsSetting);
  const isOwn = useSelector(checkIfOwnItem);
  const isNoticeShown = useSelector(getIsNoticeShown);
  const route = routeOf(selectedItem, routes);
  const speed = useSelector((state: RootState) => getRouteSpeed(state, route));
  if (!route) {
    return null;
  }
  const { shares_count: shares = 0, geometry, legs } = route;
  const line = geometry?.coordinates ?? [];
  return (
    <>
      <FullInspectorContentSection>
        <Figure label={t('distance')} text={distanceString(line, verticalUnit, i18n)} isFirst />
        <Figure label={t('duration')} text={getRouteDurationString(line, speed, i18n)} />
      </FullInspectorContentSection>
      <InspectionNotes
        selectedItem={selectedItem}
        // Notes belong to the user's own routes. A shared one may come without its owner.
        isViewModeOnly={selectedItem.item_type !== ROUTE_TYPES.ROUTE}
        saveItem={(description) => dispatch(postRouteV4Online({ ...route, description }))}
      />
      {shares > 0 && isOwn ? (
        <FullInspectorContentSection>
          <OrvaneMainBottomSheetShareWidget count={shares} />
        </FullInspectorContentSection>
      ) : null}
      {legs ? <Legs route={route} /> : null}
      {isNoticeShown ? (
        <FullInspectorContentSection isLast>
          <SelectionNotice />
        </FullInspectorContentSection>
      ) : null}
    </>
  );
};
export default RouteContent;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16, paddingVertical: 8 },
  text: { flex: 1 },
  legs: { paddingHorizontal: 16 },
});
