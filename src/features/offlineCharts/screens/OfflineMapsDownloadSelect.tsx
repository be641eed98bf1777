/*
 * Shows a map with a fixed square over it and downloads the part of the chart that lies under that
 * square. The measured surface places both the drawn frame and the bounds computed from the map's
 * corners, so the two agree. Zoom is kept twice: a ref follows the map's events at once, while the
 * state follows when the map has come to rest and drives the button and the frame's warning. A
 * press judges by the ref, and goes back once the download action gives a truthy answer.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import type { Bounds } from '@/chart/camera/viewport';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { BaseMapView } from '@/chart/view/BaseMapView';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { ButtonTextShape, GorlinButton } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import type { MapCommands, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { downloadWithinAllowance } from '../offlineMapsActions';
import { OFFLINE_CHARTS } from '../offlinePack';
import {
  getBoundsFromArea,
  getMarginLeft,
  normalizeLongitude,
  type Surface,
  validateArea,
} from '../selectionFrame';
import { BottomSheetScreen } from './BottomSheetScreen';
import { SelectionFrame } from './SelectionFrame';
import { OrvaneOfflineMapsDownloadSelect } from './testIds';
import { useSurface } from './useSurface';

/** Milliseconds for which the map has to rest before it is judged. */
const REST = 300;

/** What lies under the frame at this moment. The map has no other way up than north. */
const findBounds = async (map: MapCommands, surface: Surface): Promise<Bounds | undefined> => {
  const { width, height } = surface;
  // Screen points count downwards, so [0, height] is the lower left corner and [width, 0] the
  // upper right. Two corners describe the view only as long as the map is neither turned nor
  // tilted.
  const corners = await Promise.all([map.positionAt([0, height]), map.positionAt([width, 0])]);
  const [southWest, northEast] = corners;
  // A corner without a position makes the whole result undefined. A longitude of 190 becomes -170
  // here, which can leave the west greater than the east; getBoundsFromArea copes with that.
  return southWest && northEast
    ? getBoundsFromArea(
        [
          [normalizeLongitude(southWest[0]), southWest[1]],
          [normalizeLongitude(northEast[0]), northEast[1]],
        ],
        surface,
      )
    : undefined;
};

// A second press would leave the next screen as well.
const DownloadButton = withPreventMultiClick(GorlinButton);

/** Lets the user move the chart under a frame, and takes on board what is in it. `children` are drawn on the chart. */
export const OfflineMapsDownloadSelect = ({ children }: { children: ReactNode }) => {
  const dispatch = useAppDispatch();
  // The store is read once, for the first camera, so this screen does not render again when the
  // main chart moves.
  const { getState } = useStore<RootState>();
  const { goBack } = useNavigation();
  const { surface, onLayout } = useSurface();
  const styleURL = useSelector(getTelvarStyleURL);
  const map = useRef<MapCommands>(null);
  // North is up here, however the main chart is turned: the stored areas have no other way to lie.
  const [camera] = useState(() => {
    const { center, zoom } = getCamera(getState());
    return { center, zoom, bearing: 0, pitch: 0 };
  });
  const [zoom, setZoom] = useState(camera.zoom);
  const [isLoaded, setIsLoaded] = useState(false);

  // Runs ahead of `zoom` while the map moves and until it has rested.
  const latestZoom = useRef(camera.zoom);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A timer that still waits is cleared on leaving, so that it can't set the state of a screen
  // that is gone.
  useEffect(() => () => clearTimeout(resting.current), []);
  const onRegionIsChanging = ({ properties }: MapRegionEvent) => {
    latestZoom.current = properties.zoomLevel;
    // Each event starts the wait anew, so a long gesture sets the state once, after its last
    // event, and not for every step.
    clearTimeout(resting.current);
    resting.current = setTimeout(() => setZoom(properties.zoomLevel), REST);
  };

  // A missing zoom counts as 0, which is too far. Until the surface is known the limit of a phone
  // holds: 6.5 is close enough there, but not on a tablet.
  const isTooFar = (at?: number) => Boolean(validateArea(at, surface?.isTablet));
  const download = async () => {
    const bounds = map.current && surface && (await findBounds(map.current, surface));
    // The button can still be enabled by an old `zoom`: after zooming out from 8 to 5, the state
    // says 8 until the map has rested. So the ref decides, and is read after the wait for the
    // corners. Setting the state here shows the refusal at once.
    if (!bounds || isTooFar(latestZoom.current)) {
      setZoom(latestZoom.current);
      return;
    }
    if (dispatch(downloadWithinAllowance(bounds))) {
      goBack();
    }
  };

  // The outer view has to be there before the map, since its layout yields the surface that the
  // map waits for.
  return (
    <BottomSheetScreen
      header={{ title: t('offline_packs.select_your_area'), closeAction: goBack }}
      sheet={
        <DownloadButton
          text={t('download_area')}
          shape={ButtonTextShape.Lozenge}
          containerStyle={styles.button}
          disabled={!isLoaded || isTooFar(zoom)}
          testID={OrvaneOfflineMapsDownloadSelect.DOWNLOAD_BUTTON}
          onPress={download}
        />
      }
    >
      <View style={styles.fill} onLayout={onLayout}>
        {surface ? (
          <BaseMapView
            mapboxRef={map}
            geoEnabled={false}
            rotateEnabled={false}
            initialCamera={camera}
            maxZoomLevel={OFFLINE_CHARTS.MAX_ZOOM_LEVEL}
            contentInset={[0, 0, 0, surface.isLandscape ? getMarginLeft(surface) : 0]}
            styleURL={styleURL}
            testID={OrvaneOfflineMapsDownloadSelect.MAP_BOX}
            onRegionIsChanging={onRegionIsChanging}
            onDidFinishLoadingMap={() => setIsLoaded(map.current !== null && styleURL !== undefined)}
          >
            {children}
          </BaseMapView>
        ) : null}
        {surface ? <SelectionFrame surface={surface} isTooFar={isTooFar(zoom)} /> : null}
      </View>
    </BottomSheetScreen>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 }, button: { marginHorizontal: 16, marginBottom: 16 } });
