import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { centralizeCameraToGeometry } from '@/chart/camera/cameraActions';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetMoves } from '@/chart/modes/sheetRow';
import { geometryOf } from '@/chart/selection/selectedItem';
import { localGuid } from '@/core/ids';
import { getLocation } from '@/core/location/locationState';
import { getRoutesHintSeenCount, getSavedRoutesCount } from '@/core/session/accountSelectors';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { setUserSettingsState } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { showMiniToast } from '@/ui/popups/miniToastState';
import { hideToast, showToast } from '@/ui/toasts/toastState';
import { ToastTypes } from '@/ui/toasts/toastTypes';
import { getHomeHarborIsSet } from '../../../places/homeHarbor/homeHarbor';
import { RoutePointPositionStatus } from '../../routeDrawing';
import { getRouteSpeed } from '../../routeSpeed';
import { TravelSummary } from '../../travelSummary/TravelSummary';
import { ModifyRouteElementOption } from '../editorOptions';
import { onHandleDeletePoint, onModifyRouteLegsGroup, onRenameRoutePlace } from '../editRouteActions';
import { BottomSheetRoutePointRowActions, type OnModifyPlace } from '../legs/LegRows';
import { isSelectedElement, LegsGroupsList } from '../legs/LegsGroupsList';
import { useLegsInView } from '../legs/legsInView';
import { BottomSheetRoutePointRow } from '../legs/PointRow';
import {
  clearRouteSelection,
  getAutoRouteLoadingState,
  getEditedRoute,
  getIsAutorouteFailed,
  getLastTimeRouteErrorSeen,
  getRouteLegsGroups,
  getRouteLineStringGeoJson,
  getRoutePlaces,
  getRouteSelectedElement,
  getTempStartingPlace,
  type RouteElement,
  selectRouteElement,
  setLastTimeRouteErrorSeen,
} from '../routeEditorState';
import { toPointElement } from '../routeGeoJson';
import { askForName } from './askForName';

/** So many times the editor is opened between two hints. */
const HINT_INTERVAL = 5;

/** Tells now and then how points are added, or changed in a route that was saved before. */
const useHintToast = () => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const state = store().getState();
    const id = localGuid();
    const type = getEditedRoute(state)
      ? ToastTypes.ROUTING_MODIFY_ROUTEPOINT
      : ToastTypes.ROUTING_ADD_ROUTEPOINT;
    const seen = getRoutesHintSeenCount(state) ?? 0;
    const isDue = seen > 0 && seen % HINT_INTERVAL === 0;
    if (isDue) {
      dispatch(showToast({ type, id }));
    }
    dispatch(setUserSettingsState({ routesHintSeenCount: isDue ? 1 : seen + 1 }, state));
    return () => {
      dispatch(hideToast(type, id));
    };
  }, [dispatch]);
};

const getSpeed = (state: RootState) => getRouteSpeed(state, getEditedRoute(state));

/** The route that is being edited, leg by leg. */
export const RoutesEditorMapOverlayBottomSheet = ({ scrollContainerTo }: SheetMoves) => {
  const dispatch = useAppDispatch();
  const groups = useSelector(getRouteLegsGroups);
  const places = useSelector(getRoutePlaces);
  const lone = useSelector(getTempStartingPlace);
  const selected = useSelector(getRouteSelectedElement);
  const isFailed = useSelector(getIsAutorouteFailed);
  const line = useSelector(getRouteLineStringGeoJson);
  const verticalUnit = useSelector(getVerticalUnitsSetting);
  const shared = {
    coordinatesUnit: useSelector(getCoordinatesUnitSetting),
    location: useSelector(getLocation),
    homeHarbor: useSelector(getHomeHarborIsSet),
  };
  useHintToast();

  const sheet = { rootMode: ROOT_MODE.ROUTE_EDITOR };
  const { places: offsets, parts, measure, keepFocused } = useLegsInView(groups, sheet);
  const scrollToLeg = (index: number) => scrollContainerTo(offsets[index]);
  useEffect(() => {
    if (!isFailed) {
      dispatch(setLastTimeRouteErrorSeen());
    }
  }, [dispatch, isFailed]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it follows the selection, not the route
  useEffect(() => {
    const id = selected?.properties?.id;
    if (id) {
      scrollToLeg(
        groups.findIndex(
          ({ groupId, routePlacesIds }, index) =>
            groupId === id || routePlacesIds.at(-1) === id || (index === 0 && routePlacesIds[0] === id),
        ),
      );
    }
  }, [selected]);

  const modifyPlace: OnModifyPlace = (option, place) => {
    if (option === ModifyRouteElementOption.Delete) {
      dispatch(onHandleDeletePoint(place._id));
    } else {
      askForName(t('routepoint'), place.title ?? '', (name) => dispatch(onRenameRoutePlace(place._id, name)));
    }
  };
  const modifyListedPlace: OnModifyPlace = (option, place) => {
    if (option === ModifyRouteElementOption.Delete) {
      dispatch(showMiniToast({ message: t('routepoint_deleted') }));
    }
    modifyPlace(option, place);
  };
  const select = (feature: RouteElement) => {
    dispatch(selectRouteElement(feature));
    const geometry = geometryOf(feature.geometry.coordinates);
    if (geometry) {
      dispatch(centralizeCameraToGeometry(geometry));
    }
  };
  const clear = () => dispatch(clearRouteSelection());

  const { Start } = RoutePointPositionStatus;
  const isLoneSelected = lone !== undefined && isSelectedElement(selected, lone._id);
  const savedCount = useSelector(getSavedRoutesCount) ?? 0;
  const loading = useSelector(getAutoRouteLoadingState);
  const errorSeen = useSelector(getLastTimeRouteErrorSeen);
  return (
    <View style={styles.sheet}>
      <TravelSummary
        waypoints={line?.geometry.coordinates ?? []}
        speed={useSelector(getSpeed)}
        verticalUnit={verticalUnit}
        style={styles.summary}
      />
      {groups.length > 0 ? (
        <LegsGroupsList
          {...shared}
          routeLegsGroups={groups}
          routePlaces={places}
          routesSavedCount={savedCount}
          verticalUnit={verticalUnit}
          selectedRouteFeature={selected}
          loading={loading}
          lastTimeRouteErrorSeen={errorSeen}
          onModifyRouteLegsGroup={(...change) => dispatch(onModifyRouteLegsGroup(...change))}
          onModifyRoutePlace={modifyListedPlace}
          onSelectRoutePoint={select}
          onClearRouteSelection={clear}
          parts={parts}
          onUpdateMapPosition={measure}
          onFocusLeg={keepFocused}
          onScrollContainerToLeg={scrollToLeg}
        />
      ) : (
        <>
          <BottomSheetRoutePointRow
            {...shared}
            pointStatus={Start}
            routePlace={lone}
            position={1}
            highlighted={isLoneSelected}
            isSelected={isLoneSelected}
            suppressModifying={isFailed}
            onSelectPlace={(place) => (isLoneSelected ? clear() : select(toPointElement(place, Start)))}
          />
          <BottomSheetRoutePointRowActions
            routePlace={lone}
            showDashedLine={false}
            onModifyRoutePlace={modifyPlace}
          />
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  // Above the bar with the buttons there is room for the last row.
  sheet: { paddingHorizontal: 16, paddingBottom: 24 },
  summary: { marginHorizontal: -8 },
});
