import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { getMapIsRegionChanging, getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { isCameraChanged } from '@/chart/camera/regionEvents';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getLastLocation, getLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinInput,
  getShadowStyleObj,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { Popups } from '@/ui/popups/Popups';
import { getHomeHarborIsSet } from '../../../places/homeHarbor/homeHarbor';
import type { RoutePlace } from '../../route';
import { getBottomOffset, RoutePointVariant, SelectionOption } from '../editorOptions';
import { onChooseSelection, onSelectPoint } from '../editRouteActions';
import { Hint } from '../legs/Hint';
import { getRouteChooseOptionItem, isPlaceSelected } from '../legs/pointTitles';
import { getChoiceParams } from '../pointChoice';
import { dissmisTip, getIsTipDismissed } from '../routeEditorState';
import { FadingBar } from '../sheet/FadingBar';
import { RouteChooseOptions } from './RouteChooseOptions';
import { RouteWaypointList } from './RouteWaypointList';

type Position = { longitude: number; latitude: number } | null | undefined;

/** What a point that is being changed was chosen by. */
export const getInitialSelectedItem = (
  point: RoutePlace | undefined,
  harbor: Coordinates | undefined,
  location: Position,
): string | undefined => {
  if (!point) {
    return undefined;
  }
  if (harbor && isPlaceSelected(point, harbor)) {
    return SelectionOption.HomeHarbor;
  }
  return location && isPlaceSelected(point, [location.longitude, location.latitude])
    ? SelectionOption.CurrentLocation
    : point.title;
};

/** Marks the home harbor once the user has moved the chart there, and nothing once they have moved it elsewhere. */
const useChosenByChart = (harbor: Coordinates | undefined, onChoose: (name?: string) => void) => {
  const camera = useSelector(getCamera);
  const [first] = useState(camera);
  const center = useSelector(getRawMapCameraCenter);
  const isMoving = useSelector(getMapIsRegionChanging);
  const isLocated = useSelector(getLastLocation) !== null;
  const hasMoved = isCameraChanged(camera, first);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the chart's movements change the choice
  useEffect(() => {
    if (isLocated && hasMoved && !isMoving) {
      const isThere = harbor && harbor[0] === center[0] && harbor[1] === center[1];
      onChoose(isThere ? SelectionOption.HomeHarbor : undefined);
    }
  }, [center, isLocated, isMoving, hasMoved]);
};

/** Points that the sheet needs to show the whole hint below the options. In a lower one there is room for one line. */
const HEIGHT_WITH_HINT = 340;

/** Chooses a point of the route: from the user's places, by a search, or in one of a few other ways. */
export const RoutesChooseSelectionOverlayContent = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { routePointVariant = RoutePointVariant.Start, selectedRoutePoint } = useSelector(getChoiceParams);
  const location = useSelector(getLocation);
  const harbor = useSelector(getHomeHarborIsSet);
  const harborPosition = harbor?.geometry?.coordinates;
  const isTipDismissed = useSelector(getIsTipDismissed);
  const [isScrolled, setIsScrolled] = useState(false);
  const [chosen, setChosen] = useState(() =>
    getInitialSelectedItem(selectedRoutePoint, harborPosition, location),
  );
  useChosenByChart(harborPosition, setChosen);
  const [height, setHeight] = useState(Number.POSITIVE_INFINITY);
  const isLow = height < HEIGHT_WITH_HINT;

  const select = (name?: string, coordinates?: Coordinates) =>
    dispatch(onSelectPoint(routePointVariant, selectedRoutePoint?._id, name, coordinates));
  const choose = (option: SelectionOption) => {
    dispatch(onChooseSelection(option));
    setChosen(option);
    if (option === SelectionOption.HomeHarbor && harborPosition) {
      select(undefined, harborPosition);
    } else if (option === SelectionOption.CurrentLocation && location) {
      select(undefined, [location.longitude, location.latitude]);
    }
  };
  const closeTip = () => dispatch(dissmisTip());
  const search = () =>
    navigationUtils.navigate('RoutePlacesSearchScreen', { routePointId: selectedRoutePoint?._id });

  return (
    <View style={styles.content} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <TouchSurface style={styles.search} accessibilityLabel={t('search')} onPress={search}>
        <View style={styles.untouched}>
          <GorlinInput
            readOnly
            tabIndex={-1}
            placeholder={t('search')}
            suffix={<GorlinIcon name={GorlinIcons.Search} size={24} />}
          />
        </View>
      </TouchSurface>
      {isScrolled ? (
        <View style={[styles.divider, getShadowStyleObj('E1'), { backgroundColor: surface }]} />
      ) : null}
      <View style={styles.results}>
        <RouteWaypointList
          selectedRoutePointName={chosen}
          onWaypointSelect={(coordinates, title) => {
            setChosen(title);
            select(title, coordinates);
          }}
          onHideInMap={() =>
            dispatch(
              setMapOverlayRootMode(ROOT_MODE.PLACES_DATA_MANAGEMENT_HIDE_IN_MAP, {
                routePointVariant,
                selectedRoutePoint,
                isManageModeEnabled: true,
              }),
            )
          }
          onSorting={() => navigationUtils.navigate('DataManagementSortBy')}
          onScroll={(offset) => {
            setIsScrolled(offset > 0);
            if (!isTipDismissed && offset > 0) {
              closeTip();
            }
          }}
          listHeaderComponent={
            <>
              <RouteChooseOptions
                items={getRouteChooseOptionItem(Boolean(harbor), Boolean(location))}
                selectedRoutePointName={chosen}
                onChooseSelection={choose}
              />
              <Hint
                isVisible={!isTipDismissed && !harbor}
                title={isLow ? undefined : t('home_harbor_hint_title')}
                description={isLow ? undefined : t('home_harbor_hint_description')}
                actionText={t('home_harbor_hint_action')}
                marginTop={isLow ? 2 : 26}
                containerStyle={styles.tip}
                arrowStyle={isLow ? styles.noArrow : styles.tipArrow}
                onAction={() =>
                  dispatch(
                    setMapOverlayRootMode(ROOT_MODE.SET_HOME_HARBOR, {
                      routePointVariant,
                      selectedRoutePoint,
                    }),
                  )
                }
                onClose={closeTip}
              />
            </>
          }
        />
      </View>
    </View>
  );
};

const SAVE_TEXTS = {
  [RoutePointVariant.Start]: 'routing_choose_selection_save_starting_point',
  [RoutePointVariant.Destination]: 'routing_choose_selection_save_destination_point',
  [RoutePointVariant.Additional]: 'routing_choose_selection_save_route_point',
} as const;

/** Takes what lies under the cross-hair. */
export const RoutesChooseSelectionOverlayBottomBar = () => {
  const dispatch = useAppDispatch();
  const { routePointVariant = RoutePointVariant.Start, selectedRoutePoint } = useSelector(getChoiceParams);
  const isMoving = useSelector(getMapIsRegionChanging);
  return (
    <>
      <Popups duration={2000} containerStyle={styles.popups} />
      <FadingBar style={[styles.bar, { height: 72 + getBottomOffset() }]}>
        <GorlinButton
          text={t(SAVE_TEXTS[routePointVariant])}
          shape={ButtonTextShape.Lozenge}
          disabled={isMoving}
          onPress={() => dispatch(onSelectPoint(routePointVariant, selectedRoutePoint?._id))}
        />
      </FadingBar>
    </>
  );
};

/** Back to the form, without a choice. */
export const RoutingHeaderLeftIcon = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      containerStyle={styles.back}
      onPress={() => dispatch(setMapOverlayRootMode(ROOT_MODE.ROUTE_SET_TO_FROM, undefined, true))}
    />
  );
};

export const RouteHeaderTitle = () => {
  const isStart = useSelector(getChoiceParams).routePointVariant === RoutePointVariant.Start;
  return (
    <TitleText variant={TextVariant.Header1}>
      {t(isStart ? 'routing_set_from_to_select_startpoint' : 'routing_set_from_to_select_destination')}
    </TitleText>
  );
};

const styles = StyleSheet.create({
  search: { height: 56, marginHorizontal: 16, marginBottom: 8 },
  untouched: { pointerEvents: 'none' },
  divider: { position: 'absolute', top: 64, left: 0, right: 0, height: 2, zIndex: 1 },
  // As high as the sheet.
  content: { flex: 1 },
  results: { flex: 1 },
  // Among the options, not over them: the places begin below it.
  tip: { position: 'relative', marginHorizontal: 16, marginBottom: 8 },
  // Up at the option for the home harbor.
  tipArrow: { left: 32, right: 'auto', bottom: 'auto', top: -20, transform: [{ rotate: '180deg' }] },
  noArrow: { display: 'none' },
  bar: { justifyContent: 'center', padding: 16 },
  popups: { position: 'absolute', bottom: 100, width: '100%' },
  back: { marginLeft: 4 },
});
