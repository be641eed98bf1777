import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera, getMapRotationEnabled } from '@/chart/camera/camera';
import { FREE, useMainMapInset } from '@/chart/camera/freeChart';
import { computePadding, type Inset } from '@/chart/camera/insets';
import { getMapStyles } from '@/chart/camera/mapSelectors';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { getIsTelvarResourcesFetching } from '@/chart/engine/telvarState';
import { DARK_MODE, LIGHT_MODE } from '@/chart/mapColors';
import { toggleMapOverlayLayerSelectorVisible } from '@/chart/modes/overlayActions';
import {
  getMapOverlayActivity,
  getMapOverlayIsLayerSelectorVisible,
  getMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { useIsAfterChart, useIsAfterScreen } from '@/chart/view/mapIsReady';
import { EditRouteMapView } from '@/content/routes/editor/chart/EditRouteMapView';
import { getKeyboardHeightOffset } from '@/core/deviceState/keyboard';
import { getIsSplitScreenActive } from '@/core/deviceState/screen';
import { useAppDispatch } from '@/core/store/hooks';
import { getAnchoringAlarmRadiusEditMode } from '@/features/anchoring/anchoringState';
import { TrafficUpdates } from '@/features/traffic/TrafficUpdates';
import { PaperDivider } from '@/ui/paper';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { MapWrapperScreen } from '../controls/mapTestIds';
import { LayersContainer } from '../layers/LayersContainer';
import { MapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';
import { BottomSheetContainer } from '../sheet/BottomSheetContainer';
import { getSheetRow } from '../sheet/bottomSheetConfig';
import { OrvaneMapOverlay } from '../styleSelector/OrvaneMapOverlay';
import { OrvaneMapStyleSelector } from '../styleSelector/OrvaneMapStyleSelector';
import { MapBoxHint } from './MapBoxHint';
import { Orientation } from './Orientation';
import { usePressRouting } from './pressRouting';
import { SecondaryMap } from './SecondaryMap';
import { noteAttribution, useRegionEvents } from './useRegionEvents';

const MapSettings = () => {
  const dispatch = useAppDispatch();
  const isShown = useSelector(getMapOverlayIsLayerSelectorVisible);
  const isAfterScreen = useIsAfterScreen();
  return (
    <OrvaneMapOverlay
      showOverlay={isShown}
      onClosePress={() => dispatch(toggleMapOverlayLayerSelectorVisible())}
    >
      {isShown || isAfterScreen ? <OrvaneMapStyleSelector /> : null}
    </OrvaneMapOverlay>
  );
};

/** What lies over the chart. It draws by itself. */
export const OrvaneBottomSheetResponsive = memo(function OrvaneBottomSheetResponsive() {
  return (
    <>
      <BottomSheetContainer />
      <MapSettings />
    </>
  );
});

/** The camera goes to what is typed, and heeds an inset alone: the fields and the keyboard have to be part of that. */
const TYPING_MODES: RootMode[] = [ROOT_MODE.COORDINATES_SEARCH, ROOT_MODE.PLACES_EDIT_LOCATION_SBC];

/** What covers the chart. Nothing does in a mode without a sheet of its own. */
const useInsets = () => {
  const rootMode = useSelector(getMapOverlayRootMode);
  const activity = useSelector(getMapOverlayActivity);
  const keyboardHeight = useSelector(getKeyboardHeightOffset);
  const inset = useMainMapInset();
  const row = getSheetRow(rootMode, activity);
  const hasSheet = Boolean(row.Content || row.PeekComponent);
  const isCovered = hasSheet || (rootMode !== ROOT_MODE.ACTIVITY && Boolean(row.BottomBarComponent));
  return useMemo(() => {
    const padding = computePadding(rootMode, keyboardHeight);
    if (TYPING_MODES.includes(rootMode)) {
      const [top, right, bottom] = padding;
      return { padding: FREE, contentInset: [top, right, bottom, inset[3]] satisfies Inset };
    }
    return { padding, contentInset: isCovered ? inset : FREE };
  }, [rootMode, keyboardHeight, inset, isCovered]);
};

interface Props {
  onDidFinishLoadingMap: () => void;
}

/** The chart with everything on and around it; two charts on a tablet's split screen. */
export const OrvaneMapWrapper = ({ onDidFinishLoadingMap }: Props) => {
  const { dark, colors } = useComposedTheme();
  const [isReady, setIsReady] = useState(false);
  const isSplitScreenActive = useSelector(getIsSplitScreenActive);
  const regionEvents = useRegionEvents();
  const onLoaded = useCallback(() => {
    setIsReady(true);
    onDidFinishLoadingMap();
  }, [onDidFinishLoadingMap]);

  const insets = useInsets();
  const isAfterChart = useIsAfterChart();
  // While fingers change the circle around the anchor, the chart holds still.
  const isFree = !useSelector(getAnchoringAlarmRadiusEditMode);
  const shared = {
    ...insets,
    camera: useSelector(getCamera),
    styleURL: useSelector(getTelvarStyleURL),
    rotateEnabled: useSelector(getMapRotationEnabled),
    scrollEnabled: isFree,
    zoomEnabled: isFree,
    testID: MapWrapperScreen.MAPBOX,
    onDidFinishLoadingMap: onLoaded,
    showLoadingScreen: true,
    onAttribution: noteAttribution,
  };
  const mapColor = dark ? DARK_MODE : LIGHT_MODE;
  const layers = (
    <>
      <MapStyleAdapter />
      {isReady ? <LayersContainer mapColor={mapColor} /> : null}
    </>
  );

  return (
    <View style={[styles.wrapper, { backgroundColor: colors.background }]}>
      <Orientation />
      <TrafficUpdates />
      {isSplitScreenActive ? (
        <>
          <SecondaryMap {...shared} contentInset={FREE}>
            {layers}
          </SecondaryMap>
          <PaperDivider vertical large />
        </>
      ) : null}
      <View style={styles.main}>
        <EditRouteMapView
          color={mapColor}
          {...shared}
          {...regionEvents}
          {...usePressRouting()}
          trackFirebasePerformance
          alwaysPropagateRegionDidChange
          showTelvarLoadingState={useSelector(getIsTelvarResourcesFetching)}
          mapStyles={useSelector(getMapStyles)}
        >
          {layers}
        </EditRouteMapView>
        <MapBoxHint contentInset={insets.contentInset} />
      </View>
      {isAfterChart ? <OrvaneBottomSheetResponsive /> : null}
    </View>
  );
};

const styles = StyleSheet.create({ wrapper: { flex: 1, flexDirection: 'row' }, main: { flex: 1 } });
