import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapCameraBounds, getMapGeolocateMode, getMapStyleTypes } from '@/chart/camera/mapSelectors';
import { MapStyleType, navigateToLocation, UserTrackingMode } from '@/chart/camera/mapState';
import { getBottomSheetWidth, SECOND_MAP_WIDTH } from '@/chart/modes/layout';
import { setMapOverlayActivityWithBottomSheetPositionMiddle } from '@/chart/modes/overlayActions';
import { getMapOverlayRootMode, getMapOverlayRootModeStack } from '@/chart/modes/overlayState';
import { ACTIVITY, isDataManagementMode, ROOT_MODE } from '@/chart/modes/rootModes';
import { leaveWorks } from '@/chart/modes/works';
import { getLiveRouteData } from '@/content/routes/liveRoute/liveRouteData';
import { getIsLandscape, getIsSplitScreenActive, getIsTablet } from '@/core/deviceState/screen';
import { getLocationPermissionStatus } from '@/core/location/locationState';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { northMask, southMask } from '@/features/offlineCharts/poleAreas';
import type { DistanceUnit } from '@/measures/units';
import { getIsNPSDialogOpen } from '@/settings/rating/npsState';
import { alpha } from '@/ui/paper/theme/colorTools';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { Popups } from '@/ui/popups/Popups';
import { OrvaneMapControlsLocateButton, Zoom } from './CameraButtons';
import { MapScaleWrapper } from './mapTestIds';
import { isOverlappingPolygons } from './overlappingAreas';
import { OrvaneMapOverlayControlBottomRouteInfo } from './RouteInfo';
import { OrvaneMapControlBottomAttribution, OrvaneMapControlsScaleBar, useShownCamera } from './ScaleBar';
import { OrvaneMapControlsWarningBanner } from './WarningBanner';

const POLES = [northMask, southMask];

/** By itself, as it follows every movement. */
const Scale = ({ verticalUnits }: { verticalUnits: DistanceUnit }) => (
  <OrvaneMapControlsScaleBar
    mapCamera={useShownCamera()}
    verticalUnits={verticalUnits}
    testID={MapScaleWrapper.SCALE_BAR}
  />
);

/** By itself, as it changes with the boat's every move. */
const RouteInfo = ({ verticalUnit }: { verticalUnit: DistanceUnit }) => {
  const dispatch = useAppDispatch();
  return (
    <OrvaneMapOverlayControlBottomRouteInfo
      data={useSelector(getLiveRouteData)}
      verticalUnit={verticalUnit}
      onPress={() =>
        dispatch(leaveWorks(setMapOverlayActivityWithBottomSheetPositionMiddle(ACTIVITY.NAVIGATE, true)))
      }
    />
  );
};

/** Satellite pictures are too dark for the scale by day, and too bright at night. */
const useGround = () => {
  const { colors } = useComposedTheme();
  const hasSatellite = useSelector(getMapStyleTypes).includes(MapStyleType.Satellite);
  return hasSatellite && { ...styles.ground, backgroundColor: alpha(colors.background, 0.8) };
};

const MARGIN = 9;
/** The ruler measures the main map: the second one is drawn smaller. */
const besideSecondMap = () => ({ paddingLeft: SECOND_MAP_WIDTH + MARGIN - getBottomSheetWidth() });

/** Scale, attribution and the buttons of the camera, on the sheet's upper edge. */
export const OrvaneDefaultBottomMapControls = () => {
  const dispatch = useAppDispatch();
  const bounds = useSelector(getMapCameraBounds);
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  const geolocateMode = useSelector(getMapGeolocateMode);
  const permission = useSelector(getLocationPermissionStatus);
  const isRefused = permission === 'denied' || permission === 'blocked';
  const isTablet = useSelector(getIsTablet);
  const isLandscape = useSelector(getIsLandscape);
  const isSplitScreen = useSelector(getIsSplitScreenActive);
  const isNPSDialogOpen = useSelector(getIsNPSDialogOpen);
  const rootMode = useSelector(getMapOverlayRootMode);
  const ground = useGround();
  const isInList = useSelector(getMapOverlayRootModeStack).some(isDataManagementMode);

  if (isNPSDialogOpen) {
    return null;
  }
  if (isOverlappingPolygons(bounds, POLES)) {
    return <OrvaneMapControlsWarningBanner title="data_not_available" />;
  }
  const hasZoomButtons = isTablet && isLandscape;
  return (
    <>
      {isInList || rootMode === ROOT_MODE.FULL_INSPECTOR ? null : (
        <Popups
          containerStyle={[
            styles.popupsWrapper,
            (isTablet || isLandscape) && styles.compensateRoundLocateButton,
            hasZoomButtons && styles.compensateLocateButtonAndZoom,
          ]}
        />
      )}
      <View
        style={[
          styles.container,
          isLandscape && styles.containerLandscape,
          isSplitScreen && besideSecondMap(),
        ]}
      >
        <View style={[styles.content, ground]}>
          <View style={styles.scale}>
            <Scale verticalUnits={verticalUnits} />
          </View>
          <OrvaneMapControlBottomAttribution />
        </View>
        <View style={styles.cameraControls}>
          <OrvaneMapControlsLocateButton
            // A boat that may not be found isn't followed, whatever the mode: the button says why.
            geolocateMode={isRefused ? UserTrackingMode.None : geolocateMode}
            onPress={() => dispatch(navigateToLocation())}
          />
          {hasZoomButtons ? <Zoom style={styles.zoomControls} /> : null}
        </View>
      </View>
      {isLandscape ? null : (
        <View style={styles.routeInfoWrapper}>
          <RouteInfo verticalUnit={verticalUnits} />
        </View>
      )}
    </>
  );
};

const styles = StyleSheet.create({
  popupsWrapper: { paddingHorizontal: 4, marginBottom: 8 },
  compensateRoundLocateButton: { marginBottom: -24, paddingHorizontal: 40 },
  compensateLocateButtonAndZoom: { marginBottom: -81, paddingHorizontal: 40 },
  container: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    paddingRight: 8,
    paddingLeft: MARGIN,
    pointerEvents: 'box-none',
  },
  // Beside the sheet of a low window there may be room for one of both.
  containerLandscape: { flexWrap: 'wrap', paddingRight: 0 },
  content: { flexDirection: 'column', justifyContent: 'flex-start', pointerEvents: 'none' },
  ground: { marginBottom: 4, paddingHorizontal: 4, borderRadius: 4 },
  scale: { height: 30 },
  cameraControls: { marginLeft: 'auto', paddingBottom: 8, pointerEvents: 'box-none' },
  zoomControls: { marginTop: 8 },
  routeInfoWrapper: {
    position: 'absolute',
    bottom: 34,
    width: '100%',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
