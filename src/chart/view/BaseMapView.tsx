/*
 * Draws the platform's map with defaults for zoom, gestures and room at the edges, and gathers the
 * hooks that drive it. All of them work through one `map` ref: loading, the camera, presses,
 * region reports and the items in view. Events of the renderer pass through these hooks before
 * they reach the props, except `onRegionIsChanging`, which goes straight out. The children are
 * mounted once `useLoading` reports the map as loaded, and the loading covers depend on the same
 * flag.
 */
import { type ReactNode, type Ref, Suspense, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { getPowerSavingUnit } from '@/core/settings/selectors';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { MapCommands, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { InitialLoading } from '@/ui/loading/InitialLoading';
import { LoadingNotice } from '@/ui/loading/LoadingNotice';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import type { ShownCamera } from '../camera/camera';
import type { Inset } from '../camera/insets';
import { getPreferredFrameRate, ORVANE_MAP_MAXZOOM, TELVAR_MAP_MINZOOM } from '../mapConstants';
import { MAP_IMAGES } from './mapImages';
import { type ResponderCallbacks, useMapResponder } from './mapResponder';
import { getCameraSettings, useCameraSync } from './useCameraSync';
import { useLoading } from './useLoading';
import { type MapPress, type OnMetadata, usePresses } from './usePresses';
import { type ReportedRegion, useRegions } from './useRegions';
import { useVisibleItems } from './useVisibleItems';

/**
 * Top, right, bottom, left. On a map of 400 by 800 this alone leaves 370 by 611 for what is
 * fitted, since the bottom keeps 174 free. Being a constant, it gives the hooks the same array at
 * each render.
 */
const DEFAULT_PADDING: Inset = [15, 15, 174, 15];
const DEFAULT_INSET: Inset = [15, 15, 15, 15];

export interface BaseMapViewProps extends ResponderCallbacks {
  /** Unknown until the chart's engine runs. */
  styleURL?: string;
  /**
   * Followed after the start by `useCameraSync`. Where `initialCamera` is left out, this value
   * stands in for it at each render, not just at the first.
   */
  camera?: ShownCamera;
  /** Shown at once when the map begins to load, in place of `camera`. */
  initialCamera?: ShownCamera;
  /** Room around what a camera is fitted to: top, right, bottom, left. */
  padding?: Inset;
  /** What covers the map. */
  contentInset?: Inset;
  /**
   * Left out, the limits come from the chart constants. A limit of 0 is kept, because the fallback
   * is taken for a missing value and not for a falsy one.
   */
  minZoomLevel?: number;
  maxZoomLevel?: number;
  /**
   * Off unless asked for, while rotating, scrolling and zooming are on unless refused.
   */
  pitchEnabled?: boolean;
  rotateEnabled?: boolean;
  scrollEnabled?: boolean;
  zoomEnabled?: boolean;
  showLoadingScreen?: boolean;
  /** The chart is being fetched, which may take a while. */
  showTelvarLoadingState?: boolean;
  onPress?: (press: MapPress) => void;
  onLongPress?: (press: MapPress) => void;
  onPressMetadata?: OnMetadata;
  onLongPressMetadata?: OnMetadata;
  onRegionWillChange?: (region: MapRegionEvent) => void;
  onRegionIsChanging?: (region: MapRegionEvent) => void;
  onRegionDidChange?: (region: ReportedRegion) => void;
  alwaysPropagateRegionDidChange?: boolean;
  includeMetadataOnRegionDidChange?: boolean;
  onDidFinishLoadingMap?: () => void;
  onAttribution?: (source: unknown) => void;
  trackFirebasePerformance?: boolean;
  /** Asks for the position once the map has loaded. */
  geoEnabled?: boolean;
  /** The second map of the split screen. */
  splitScreenMap?: boolean;
  style?: StyleProp<ViewStyle>;
  mapStyles?: StyleProp<ViewStyle>;
  testID?: string;
  mapboxRef?: Ref<MapCommands>;
  /** Sources and layers. */
  children?: ReactNode;
}

/** The map on which every map of the application is built. */
export const BaseMapView = ({
  styleURL,
  camera,
  initialCamera = camera,
  padding = DEFAULT_PADDING,
  contentInset = DEFAULT_INSET,
  geoEnabled = true,
  mapboxRef,
  ...props
}: BaseMapViewProps) => {
  const { colors } = useComposedTheme();
  const powerSaving = useSelector(getPowerSavingUnit);
  const map = useRef<MapCommands>(null);
  // A ref and not state: it changes with each gesture, and nothing has to be drawn anew for that.
  // `useCameraSync` gets the ref itself, so it can read the value of the moment.
  const isInHand = useRef(false);
  // `initialCamera`, `padding` and `geoEnabled` were taken out of `props` for their defaults, so
  // they have to be put back here. All that is returned besides `isLoaded` is spread onto the
  // `MapView` below.
  const { isLoaded, ...loading } = useLoading(map, { ...props, initialCamera, padding, geoEnabled });

  // Each method looks up `map.current` when it is called, so a caller may hold the handle before
  // the map is mounted. Until then the camera commands do nothing, the feature queries resolve to
  // an empty list and the two conversions to undefined.
  useImperativeHandle(mapboxRef, () => ({
    setCamera: (stop) => map.current?.setCamera(stop),
    fitBounds: (...given) => map.current?.fitBounds(...given),
    featuresInRect: async (...given) => (await map.current?.featuresInRect(...given)) ?? [],
    featuresAt: async (...given) => (await map.current?.featuresAt(...given)) ?? [],
    positionAt: async (point) => map.current?.positionAt(point),
    pointAt: async (position) => map.current?.pointAt(position),
  }));

  useCameraSync(map, isInHand, camera, padding, contentInset);
  // Has to come before `useRegions`, which is given its `refresh`. The other half,
  // `onDidFinishRenderingFrame`, goes to the map.
  const visibleItems = useVisibleItems(map, Boolean(props.splitScreenMap));
  const onPress = usePresses(map, props.onPress, props.onPressMetadata);
  const onLongPress = usePresses(map, props.onLongPress, props.onLongPressMetadata);
  const tellRegion = useRegions(map, { ...props, refreshVisibleItems: visibleItems.refresh });
  // Notes who moves the map before the caller hears of it. A movement that the user didn't start
  // sets the flag to false.
  const onRegionWillChange = (region: MapRegionEvent) => {
    isInHand.current = region.properties.isUserInteraction;
    props.onRegionWillChange?.(region);
  };
  // The flag is cleared first, so whatever `tellRegion` sets off already finds the map out of the
  // user's hand.
  const onRegionDidChange = (region: MapRegionEvent) => {
    isInHand.current = false;
    tellRegion(region);
  };
  const responder = useMapResponder(props);

  const { MapView, MapImages } = platform().mapRenderer;

  // The loading screen stays mounted after loading and merely turns transparent. The two covers
  // don't compete: with both flags set, the screen alone shows until the map is loaded, then the
  // notice takes over for as long as the chart is fetched. Without the loading screen the notice
  // shows at once.
  return (
    <View style={[styles.fill, { backgroundColor: colors.background }, props.style]}>
      <Suspense fallback={<View style={styles.fill} />}>
        <MapView
          ref={map}
          styleURL={styleURL}
          contentInset={contentInset}
          initialCamera={getCameraSettings(initialCamera)}
          minZoomLevel={props.minZoomLevel ?? TELVAR_MAP_MINZOOM}
          maxZoomLevel={props.maxZoomLevel ?? ORVANE_MAP_MAXZOOM}
          zoomEnabled={props.zoomEnabled ?? true}
          scrollEnabled={props.scrollEnabled ?? true}
          rotateEnabled={props.rotateEnabled ?? true}
          pitchEnabled={props.pitchEnabled ?? false}
          preferredFramesPerSecond={getPreferredFrameRate(powerSaving)}
          style={[styles.fill, props.mapStyles]}
          testID={props.testID}
          accessibilityLabel={t('map')}
          responder={responder}
          {...loading}
          onDidFinishRenderingFrame={visibleItems.onDidFinishRenderingFrame}
          onPress={onPress}
          onLongPress={onLongPress}
          onRegionWillChange={onRegionWillChange}
          onRegionIsChanging={props.onRegionIsChanging}
          onRegionDidChange={onRegionDidChange}
        >
          <MapImages images={MAP_IMAGES} />
          {isLoaded ? props.children : null}
        </MapView>
      </Suspense>
      {props.showLoadingScreen ? (
        <View style={[styles.cover, { opacity: isLoaded ? 0 : 1 }]}>
          <InitialLoading isFetchingCharts={props.showTelvarLoadingState && !isLoaded} />
        </View>
      ) : null}
      {props.showTelvarLoadingState && (isLoaded || !props.showLoadingScreen) ? (
        <View style={styles.cover}>
          <LoadingNotice textColor={colors.text} ringColor={colors.primary} />
        </View>
      ) : null}
    </View>
  );
};

/**
 * `cover` lies over the whole map, so it must let touches through, even when it can no longer be
 * seen.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
});
