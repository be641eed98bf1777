/*
 * Wraps the platform's map renderer with the camera, presses, regions and loading steps that its
 * callers share. Hooks work on one ref to the renderer and turn its raw events into the callbacks
 * of the props. Loading runs in order: the first camera is set when loading starts; when it
 * finishes, waiting code is released, the children are mounted and the caller is told. A timer
 * tells the caller after 12 seconds if the map hasn't finished by then.
 */
import {
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { FIREBASE_TRACE_NAMES } from '@/app/config';
import { getPowerSavingUnit } from '@/app/settings/selectors';
import { t } from '@/app/texts';
import { checkLocationPermission } from '@/content/location/permission';
import { GorlinText, useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import type { MapCommands, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { analyticsException } from '@/telemetry/reports';
import { startFirebaseTrace, stopFirebaseTrace } from '@/telemetry/traces';
import { InitialLoading } from '@/ui/loading/InitialLoading';
import { ORVANE_MAP_MAXZOOM, TELVAR_MAP_MINZOOM } from '../mapConstants';
import type { ShownCamera } from '../model/camera';
import type { Inset } from '../model/insets';
import { MAP_IMAGES } from './mapImages';
import { resolveMapIsReady } from './mapIsReady';
import { type ResponderCallbacks, useMapResponder } from './mapResponder';
import { showInitialCamera, useCameraSync } from './useCameraSync';
import { type MapPress, type OnMetadata, usePresses } from './usePresses';
import { type ReportedRegion, useRegions } from './useRegions';
import { useVisibleItems } from './useVisibleItems';

/**
 * Top, right, bottom, left, so the large value keeps fitted content clear of the bottom. As
 * constants outside the component, both defaults stay the same array from render to render.
 */
const DEFAULT_PADDING: Inset = [15, 15, 174, 15];
const DEFAULT_INSET: Inset = [15, 15, 15, 15];
/** Milliseconds after which whoever waits for the map goes on without it. */
const LOADING_TIMEOUT = 12_000;
/**
 * Frames per second for each level of power saving.
 */
const FRAME_RATES = { normal: 60, extra: 30, extreme: 15 } as const;

export interface BaseMapViewProps extends ResponderCallbacks {
  /** Without a style there is no map. */
  styleURL?: string;
  camera?: ShownCamera;
  /** Shown at once when the map begins to load, in place of `camera`. */
  initialCamera?: ShownCamera;
  /** Room around what a camera is fitted to: top, right, bottom, left. */
  padding?: Inset;
  /** What covers the map. */
  contentInset?: Inset;
  minZoomLevel?: number;
  maxZoomLevel?: number;
  pitchEnabled?: boolean;
  rotateEnabled?: boolean;
  scrollEnabled?: boolean;
  zoomEnabled?: boolean;
  showLoadingScreen?: boolean;
  /** The chart is being fetched, which may take a while. */
  showTelvarLoadingState?: boolean;
  onPress?: (press: MapPress) => void;
  onLongPress?: (press: MapPress) => void;
  /**
   * Given apart from onPress; usePresses receives both and makes one handler of them for the
   * renderer.
   */
  onPressMetadata?: OnMetadata;
  onLongPressMetadata?: OnMetadata;
  /**
   * This one and onRegionIsChanging go to the renderer as they are, whereas onRegionDidChange
   * passes through useRegions first.
   */
  onRegionWillChange?: (region: MapRegionEvent) => void;
  onRegionIsChanging?: (region: MapRegionEvent) => void;
  onRegionDidChange?: (region: ReportedRegion) => void;
  alwaysPropagateRegionDidChange?: boolean;
  includeMetadataOnRegionDidChange?: boolean;
  /**
   * May come twice: once when the timer runs out and again if the map finishes after that. It has
   * to bear being repeated.
   */
  onDidFinishLoadingMap?: () => void;
  onAttribution?: (source: unknown) => void;
  trackFirebasePerformance?: boolean;
  /** Asks for the position once the map has loaded. */
  geoEnabled?: boolean;
  /** The second map of the split screen. */
  splitScreenMap?: boolean;
  /**
   * For the outer view, which also holds the loading covers; mapStyles is for the map within it.
   */
  style?: StyleProp<ViewStyle>;
  mapStyles?: StyleProp<ViewStyle>;
  testID?: string;
  /**
   * Receives the four commands built below, not the renderer's own ref.
   */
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
  const { theme } = useGorlinTheme();
  const powerSaving = useSelector(getPowerSavingUnit);
  // Null until the renderer is mounted, and null for as long as there is no styleURL.
  const map = useRef<MapCommands>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  // Holds the props of the newest render, so that the timer and the memoized callback, which
  // outlive a render, don't call an outdated handler.
  const latest = useRef(props);
  latest.current = props;

  // Looks the map up at the time of each call. Before the map is there, camera commands do nothing
  // and feature queries give an empty list, so callers needn't check.
  useImperativeHandle(mapboxRef, () => ({
    setCamera: (stop) => map.current?.setCamera(stop),
    fitBounds: (...given) => map.current?.fitBounds(...given),
    featuresInRect: async (...given) => (await map.current?.featuresInRect(...given)) ?? [],
    featuresAt: async (...given) => (await map.current?.featuresAt(...given)) ?? [],
  }));

  useCameraSync(map, camera, padding, contentInset);
  const refreshVisibleItems = useVisibleItems(map, Boolean(props.splitScreenMap));
  const onPress = usePresses(map, props.onPress, props.onPressMetadata);
  const onLongPress = usePresses(map, props.onLongPress, props.onLongPressMetadata);
  const onRegionDidChange = useRegions(map, { ...props, refreshVisibleItems });
  const responder = useMapResponder(props);

  const { MapView, MapImages } = platform().mapRenderer;

  // The chart may take a while to say where it is; the renderer needn't wait for that.
  useEffect(() => platform().mapRenderer.prepare(), []);

  const fallback = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Runs once per mount, even without a style. When it fires, just the caller's handler is called:
  // isLoaded stays false, so the children and the loading screen still wait for the real event.
  useEffect(() => {
    fallback.current = setTimeout(() => latest.current.onDidFinishLoadingMap?.(), LOADING_TIMEOUT);
    return () => clearTimeout(fallback.current);
  }, []);

  const onWillStartLoadingMap = () => {
    // A style loaded later must not throw the user back to the first camera or start the trace
    // again.
    if (isLoaded) {
      return;
    }
    // Falls back on camera when no initialCamera was given, by the default in the parameters.
    if (initialCamera && map.current) {
      showInitialCamera(map.current, initialCamera, padding);
    }
    if (props.trackFirebasePerformance) {
      startFirebaseTrace(FIREBASE_TRACE_NAMES.TELVAR.CHARTS_IS_READY).catch(analyticsException);
    }
  };

  // A ref beside the state, since it changes at once. The callback below is kept between renders
  // and would see an old isLoaded.
  const hasLoaded = useRef(false);
  const onDidFinishLoadingMap = useCallback(() => {
    // Later finish events, such as after a change of style, are ignored.
    if (hasLoaded.current) {
      return;
    }
    hasLoaded.current = true;
    // Stops the timer before the caller is told, so a map that loads in time reports once.
    clearTimeout(fallback.current);
    resolveMapIsReady();
    setIsLoaded(true);
    if (latest.current.trackFirebasePerformance) {
      stopFirebaseTrace(FIREBASE_TRACE_NAMES.TELVAR.CHARTS_IS_READY).catch(analyticsException);
    }
    latest.current.onDidFinishLoadingMap?.();
    // Comes after the caller was told, and its failure is reported without holding up the map.
    if (geoEnabled) {
      checkLocationPermission().catch(analyticsException);
    }
  }, [geoEnabled]);

  // The children are mounted after loading, so sources and layers never meet an unfinished map.
  // The loading screen stays mounted afterwards and is just made transparent.
  return (
    <View style={[styles.fill, { backgroundColor: theme.colors.background }, props.style]}>
      {styleURL ? (
        <MapView
          ref={map}
          styleURL={styleURL}
          contentInset={contentInset}
          initialCamera={initialCamera}
          minZoomLevel={props.minZoomLevel ?? TELVAR_MAP_MINZOOM}
          maxZoomLevel={props.maxZoomLevel ?? ORVANE_MAP_MAXZOOM}
          zoomEnabled={props.zoomEnabled ?? true}
          scrollEnabled={props.scrollEnabled ?? true}
          rotateEnabled={props.rotateEnabled ?? true}
          pitchEnabled={props.pitchEnabled ?? false}
          preferredFramesPerSecond={FRAME_RATES[powerSaving]}
          style={[styles.fill, props.mapStyles]}
          testID={props.testID}
          responder={responder}
          onWillStartLoadingMap={onWillStartLoadingMap}
          onDidFinishLoadingMap={onDidFinishLoadingMap}
          onPress={onPress}
          onLongPress={onLongPress}
          onRegionWillChange={props.onRegionWillChange}
          onRegionIsChanging={props.onRegionIsChanging}
          onRegionDidChange={onRegionDidChange}
        >
          <MapImages images={MAP_IMAGES} />
          {isLoaded ? props.children : null}
        </MapView>
      ) : null}
      {props.showLoadingScreen ? (
        <View style={[styles.cover, { opacity: isLoaded ? 0 : 1 }]}>
          <InitialLoading />
        </View>
      ) : null}
      {props.showTelvarLoadingState ? (
        <View style={[styles.cover, styles.notice]}>
          <GorlinText style={[styles.noticeText, { color: theme.colors.text }]}>
            {t('map_loading_charts')}
          </GorlinText>
          <ActivityIndicator size={100} color={theme.colors.primary} style={styles.indicator} />
        </View>
      ) : null}
    </View>
  );
};

/**
 * The covers let touches through, so the map beneath can be moved while a notice, or the
 * transparent loading screen, lies over it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  cover: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  notice: { alignItems: 'center' },
  noticeText: { fontSize: 16, textAlign: 'center' },
  indicator: { marginTop: 10, marginBottom: 70 },
});
