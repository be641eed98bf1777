import {
  Camera,
  type CameraRef,
  GeoJSONSource,
  type GeoJSONSourceRef,
  Images,
  Layer,
  type LayerProps,
  type LngLatBounds,
  LogManager,
  type MapProps,
  type MapRef,
  Map as NativeMap,
  RasterSource as NativeRasterSource,
  NetworkManager,
  StaticMapImageManager,
  TransformRequestManager,
} from '@maplibre/maplibre-react-native';
import { createContext, use, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { Image } from 'react-native';
import { relayAddress } from '../chartEngine/relayAddress';
import { files } from '../files/phone';
import { splitStyle } from './layerStyle';
import type {
  Corners,
  Edges,
  MapCommands,
  MapImagesProps,
  MapLayerProps,
  MapPressEvent,
  MapRenderer,
  MapViewProps,
  RasterSourceProps,
  ShapeSourceProps,
  StartMapRenderer,
  StyleSourceProps,
} from './mapRenderer';
import { removeOldSnapshots } from './oldSnapshots';
import { pointOnEarth } from './pointOnEarth';
import { cameraOf, drawnInTime } from './snapshot';
import { useMovements } from './useMovements';

export const startMapRenderer: StartMapRenderer = ({ accessToken, onLog }) => {
  LogManager.onLog(onLog);
  if (accessToken) {
    TransformRequestManager.addUrlSearchParam({ name: 'access_token', value: accessToken });
  }
};

const NO_EDGES: Edges = [0, 0, 0, 0];
const toPadding = (inset: Edges, [top, right, bottom, left] = NO_EDGES) => ({
  top: inset[0] + top,
  right: inset[1] + right,
  bottom: inset[2] + bottom,
  left: inset[3] + left,
});

const toBox = ([southWest, northEast]: Corners): LngLatBounds => [...southWest, ...northEast];

type NativePress = Parameters<NonNullable<MapProps['onPress']>>[0];
const toPress = ({ nativeEvent: { lngLat, point } }: NativePress): MapPressEvent => ({
  type: 'Feature',
  geometry: pointOnEarth(lngLat),
  properties: { screenPointX: point[0], screenPointY: point[1] },
});

const firstView = (inset: Edges, { center, zoom, bounds }: MapViewProps['initialCamera'] = {}) => {
  const padding = toPadding(inset);
  if (center) {
    return { center, zoom, padding };
  }
  return bounds && { bounds: toBox(bounds), padding };
};

/** The chart that the map was given last. */
interface ShownChart {
  address: string;
  state: 'loading' | 'there' | 'failed';
  /** How often something has failed while a chart was on its way. */
  failures: number;
}
const ShownChartContext = createContext<ShownChart>({ address: '', state: 'loading', failures: 0 });

/**
 * One chart after the other: what has been put onto an Android's map, and its chart not yet come, would lose its layers
 * for good when another chart is given.
 */
const useChartsInTurn = (wanted: string) => {
  const [shown, setShown] = useState<ShownChart>({ address: wanted, state: 'loading', failures: 0 });
  if (wanted !== shown.address && shown.state !== 'loading') {
    setShown({ ...shown, address: wanted, state: 'loading' });
  }
  return {
    shown,
    onCome: () => setShown((chart) => ({ ...chart, state: 'there' })),
    // A failure amid a chart that is there is that of a tile or a picture.
    onFailed: () =>
      setShown((chart) =>
        chart.state === 'loading' ? { ...chart, state: 'failed', failures: chart.failures + 1 } : chart,
      ),
  };
};

const ChartView = ({
  ref,
  styleURL,
  children,
  responder,
  initialCamera,
  contentInset,
  ...props
}: MapViewProps & { styleURL: string }) => {
  const map = useRef<MapRef>(null);
  const camera = useRef<CameraRef>(null);
  const { shown, onCome, onFailed } = useChartsInTurn(relayAddress(styleURL));
  const { noteCommand, handlers } = useMovements(contentInset, props);

  useImperativeHandle(
    ref,
    (): MapCommands => ({
      setCamera: ({ heading, duration, ...stop }) => {
        noteCommand();
        const padding = toPadding(contentInset);
        camera.current?.setStop({ ...stop, bearing: heading, padding, duration, easing: 'ease' });
      },
      fitBounds: (corners, padding, duration) => {
        noteCommand();
        camera.current?.fitBounds(toBox(corners), {
          padding: toPadding(contentInset, padding),
          duration,
          easing: 'ease',
        });
      },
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
    [contentInset, noteCommand],
  );

  return (
    <NativeMap
      ref={map}
      // No inset: it would reach the map after the command that counts on it, and end that on an iPhone.
      mapStyle={shown.address}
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
      {...handlers}
      onDidFinishLoadingStyle={() => {
        onCome();
        // The package doesn't tell when it begins with a first chart, and Android heeds no camera before this.
        props.onWillStartLoadingMap();
      }}
      onDidFailLoadingMap={onFailed}
      onDidFinishLoadingMap={props.onDidFinishLoadingMap}
      onDidFinishRenderingFrameFully={props.onDidFinishRenderingFrame}
      onPress={(event) => props.onPress?.(toPress(event))}
      onLongPress={(event) => props.onLongPress?.(toPress(event))}
    >
      <Camera
        ref={camera}
        initialViewState={firstView(contentInset, initialCamera)}
        minZoom={props.minZoomLevel}
        maxZoom={props.maxZoomLevel}
      />
      <ShownChartContext value={shown}>{children}</ShownChartContext>
    </NativeMap>
  );
};

const MapView = ({ styleURL, ...props }: MapViewProps) =>
  styleURL ? <ChartView {...props} styleURL={styleURL} /> : null;

const SourceContext = createContext<string | undefined>(undefined);

/**
 * The key of a source, or nothing as long as that has to wait for the first chart that it meets. The package brings it
 * onto each later one by itself; but on Android nothing comes if anything has failed meanwhile, be it a tile, and with
 * another key all is put there anew.
 */
const useKeyOnMap = () => {
  const { state, failures } = use(ShownChartContext);
  const [key, setKey] = useState<number>();
  if (state === 'there' && key !== failures) {
    setKey(failures);
  }
  return key;
};

const ShapeSource = ({ ref, id, shape, lineMetrics, children }: ShapeSourceProps) => {
  const source = useRef<GeoJSONSourceRef>(null);
  const latest = useRef({ shape, data: shape });
  if (latest.current.shape !== shape) {
    latest.current = { shape, data: shape };
  }
  useImperativeHandle(
    ref,
    () => ({
      setShape: (data) => {
        latest.current.data = data;
        source.current?.getAnimatableRef()?.setNativeProps({ data: JSON.stringify(data) });
      },
    }),
    [],
  );
  const key = useKeyOnMap();
  return key === undefined ? null : (
    <SourceContext value={id}>
      <GeoJSONSource key={key} ref={source} id={id} data={latest.current.data} lineMetrics={lineMetrics}>
        {children}
      </GeoJSONSource>
    </SourceContext>
  );
};

/** Android doesn't bring these layers onto the next chart: they are put there anew. */
const StyleSource = ({ id, children }: StyleSourceProps) =>
  use(ShownChartContext).state === 'there' ? <SourceContext value={id}>{children}</SourceContext> : null;

const RasterSource = ({
  id,
  tileUrlTemplates,
  tileSize,
  minZoomLevel,
  maxZoomLevel,
  children,
}: RasterSourceProps) => {
  const key = useKeyOnMap();
  return key === undefined ? null : (
    <SourceContext value={id}>
      <NativeRasterSource
        key={key}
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
};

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

/** Begins before the first picture of this run, which must not be taken for one of the last. */
let removal: Promise<void> | undefined;

export const mapRenderer: MapRenderer = {
  MapView,
  ShapeSource,
  StyleSource,
  RasterSource,
  MapLayer,
  MapImages,
  drawSnapshot: (request) =>
    drawnInTime(async () => {
      removal ??= removeOldSnapshots(files).catch(() => {});
      await removal;
      return StaticMapImageManager.createImage({
        mapStyle: relayAddress(request.styleURL),
        width: request.width,
        height: request.height,
        output: 'file',
        ...cameraOf(request),
      });
    }),
  prepare: async () => {},
  sharesThread: false,
  assumeConnected: () => NetworkManager.setConnected(true),
};
