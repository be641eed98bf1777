import {
  Camera,
  type CameraRef,
  GeoJSONSource,
  type GeoJSONSourceRef,
  Images,
  Layer,
  type LayerProps,
  LogManager,
  type MapProps,
  type MapRef,
  Map as NativeMap,
  RasterSource as NativeRasterSource,
  NetworkManager,
  StaticMapImageManager,
  TransformRequestManager,
  type ViewStateChangeEvent,
} from '@maplibre/maplibre-react-native';
import { createContext, use, useImperativeHandle, useMemo, useRef } from 'react';
import { Image, type NativeSyntheticEvent } from 'react-native';
import { relayAddress } from '../chartEngine/relayAddress';
import { splitStyle } from './layerStyle';
import type {
  Edges,
  MapCommands,
  MapImagesProps,
  MapLayerProps,
  MapPressEvent,
  MapRegionEvent,
  MapRenderer,
  MapViewProps,
  RasterSourceProps,
  ShapeSourceProps,
  StartMapRenderer,
  StyleSourceProps,
} from './mapRenderer';
import { pointOnEarth } from './pointOnEarth';
import { cameraOf, drawnInTime } from './snapshot';

export const startMapRenderer: StartMapRenderer = ({ accessToken, onLog }) => {
  LogManager.onLog(onLog);
  if (accessToken) {
    TransformRequestManager.addUrlSearchParam({ name: 'access_token', value: accessToken });
  }
};

const toPadding = ([top, right, bottom, left]: Edges) => ({ top, right, bottom, left });

const toRegion = ({ nativeEvent }: NativeSyntheticEvent<ViewStateChangeEvent>): MapRegionEvent => {
  const [west, south, east, north] = nativeEvent.bounds;
  return {
    type: 'Feature',
    geometry: pointOnEarth(nativeEvent.center),
    properties: {
      zoomLevel: nativeEvent.zoom,
      heading: nativeEvent.bearing,
      pitch: nativeEvent.pitch,
      visibleBounds: [
        [west, south],
        [east, north],
      ],
      isUserInteraction: nativeEvent.userInteraction,
    },
  };
};

type NativePress = Parameters<NonNullable<MapProps['onPress']>>[0];
const toPress = ({ nativeEvent: { lngLat, point } }: NativePress): MapPressEvent => ({
  type: 'Feature',
  geometry: pointOnEarth(lngLat),
  properties: { screenPointX: point[0], screenPointY: point[1] },
});

const ChartView = ({
  ref,
  styleURL,
  children,
  responder,
  initialCamera,
  ...props
}: MapViewProps & { styleURL: string }) => {
  const map = useRef<MapRef>(null);
  const camera = useRef<CameraRef>(null);

  useImperativeHandle(
    ref,
    (): MapCommands => ({
      setCamera: ({ heading, duration, ...stop }) => {
        camera.current?.setStop({ ...stop, bearing: heading, duration, easing: 'ease' });
      },
      fitBounds: ([southWest, northEast], padding, duration) =>
        camera.current?.fitBounds([...southWest, ...northEast], {
          padding: toPadding(padding),
          duration,
          easing: 'ease',
        }),
      featuresInRect: async ([top, right, bottom, left], layers) =>
        (await map.current?.queryRenderedFeatures(
          [
            [left, bottom],
            [right, top],
          ],
          { layers: [...layers] },
        )) ?? [],
      featuresAt: async (position, layers) => {
        const point = await map.current?.project(position);
        return point
          ? ((await map.current?.queryRenderedFeatures(point, { layers: [...layers] })) ?? [])
          : [];
      },
      positionAt: async (point) => map.current?.unproject(point),
      pointAt: async (position) => map.current?.project(position),
    }),
    [],
  );

  return (
    <NativeMap
      ref={map}
      mapStyle={relayAddress(styleURL)}
      contentInset={toPadding(props.contentInset)}
      touchZoom={props.zoomEnabled}
      doubleTapZoom={props.zoomEnabled}
      dragPan={props.scrollEnabled}
      touchRotate={props.rotateEnabled}
      touchPitch={props.pitchEnabled}
      attribution={false}
      compass={false}
      logo={false}
      // The other kind stays black while screens slide over it.
      androidView="texture"
      preferredFramesPerSecond={props.preferredFramesPerSecond}
      style={props.style}
      testID={props.testID}
      {...responder}
      onWillStartLoadingMap={props.onWillStartLoadingMap}
      onDidFinishLoadingMap={props.onDidFinishLoadingMap}
      onDidFinishRenderingFrameFully={props.onDidFinishRenderingFrame}
      onPress={(event) => props.onPress?.(toPress(event))}
      onLongPress={(event) => props.onLongPress?.(toPress(event))}
      onRegionWillChange={(event) => props.onRegionWillChange?.(toRegion(event))}
      onRegionIsChanging={(event) => props.onRegionIsChanging?.(toRegion(event))}
      onRegionDidChange={(event) => props.onRegionDidChange?.(toRegion(event))}
    >
      <Camera
        ref={camera}
        initialViewState={initialCamera?.center && { center: initialCamera.center, zoom: initialCamera.zoom }}
        minZoom={props.minZoomLevel}
        maxZoom={props.maxZoomLevel}
      />
      {children}
    </NativeMap>
  );
};

const MapView = ({ styleURL, ...props }: MapViewProps) =>
  styleURL ? <ChartView {...props} styleURL={styleURL} /> : null;

const SourceContext = createContext<string | undefined>(undefined);

const ShapeSource = ({ ref, id, shape, lineMetrics, children }: ShapeSourceProps) => {
  const source = useRef<GeoJSONSourceRef>(null);
  useImperativeHandle(
    ref,
    () => ({
      setShape: (next) => source.current?.getAnimatableRef()?.setNativeProps({ data: JSON.stringify(next) }),
    }),
    [],
  );
  return (
    <SourceContext value={id}>
      <GeoJSONSource ref={source} id={id} data={shape} lineMetrics={lineMetrics}>
        {children}
      </GeoJSONSource>
    </SourceContext>
  );
};

const StyleSource = ({ id, children }: StyleSourceProps) => (
  <SourceContext value={id}>{children}</SourceContext>
);

const RasterSource = ({
  id,
  tileUrlTemplates,
  tileSize,
  minZoomLevel,
  maxZoomLevel,
  children,
}: RasterSourceProps) => (
  <SourceContext value={id}>
    <NativeRasterSource
      id={id}
      tiles={tileUrlTemplates}
      tileSize={tileSize}
      minzoom={minZoomLevel}
      maxzoom={maxZoomLevel}
    >
      {children}
    </NativeRasterSource>
  </SourceContext>
);

const MapLayer = ({
  id,
  type,
  style,
  filter,
  sourceLayerID,
  minZoomLevel,
  maxZoomLevel,
  aboveLayerID,
  belowLayerID,
}: MapLayerProps) => {
  const source = use(SourceContext);
  const parts = useMemo(() => splitStyle(style), [style]);
  // The package types each kind of layer for itself; ours are checked where they are written.
  const layer = {
    id,
    type,
    source: type === 'background' ? undefined : source,
    filter,
    'source-layer': sourceLayerID,
    minzoom: minZoomLevel,
    maxzoom: maxZoomLevel,
    afterId: aboveLayerID,
    beforeId: belowLayerID,
    ...parts,
  } as LayerProps;
  return <Layer {...layer} />;
};

/** Bundled pictures have two pixels to the point, whatever the screen has. */
const atTwoPixels = (image: number | string) =>
  typeof image === 'string' ? image : { source: { ...Image.resolveAssetSource(image), scale: 2 } };

const MapImages = ({ images }: MapImagesProps) => {
  const entries = useMemo(
    () => Object.fromEntries(Object.entries(images).map(([name, image]) => [name, atTwoPixels(image)])),
    [images],
  );
  return <Images images={entries} />;
};

export const mapRenderer: MapRenderer = {
  MapView,
  ShapeSource,
  StyleSource,
  RasterSource,
  MapLayer,
  MapImages,
  drawSnapshot: (request) =>
    drawnInTime(() =>
      StaticMapImageManager.createImage({
        mapStyle: relayAddress(request.styleURL),
        width: request.width,
        height: request.height,
        output: 'file',
        ...cameraOf(request),
      }),
    ),
  prepare: async () => {},
  sharesThread: false,
  assumeConnected: () => NetworkManager.setConnected(true),
};
