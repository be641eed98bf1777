import type { FeatureCollection } from 'geojson';
import type { ComponentType, ReactNode, Ref } from 'react';
import type { GestureResponderHandlers, StyleProp, ViewStyle } from 'react-native';

export interface MapRendererSettings {
  /** Sent with every request to a map server that asks for one; empty when none does. */
  accessToken: string;
  /** Answers whether the record has been dealt with; the renderer writes the others to its own log. */
  onLog(record: { level: string; message: string }): boolean;
}

/** To be called before the first map is drawn. */
export type StartMapRenderer = (settings: MapRendererSettings) => void;

type Position = [longitude: number, latitude: number];
/** From the upper left corner of the map's view. */
export type ViewPoint = [x: number, y: number];
export type Corners = [southWest: Position, northEast: Position];
/** Points of the screen: top, right, bottom, left. */
export type Edges = readonly [top: number, right: number, bottom: number, left: number];

export interface MapPressEvent {
  type: 'Feature';
  geometry: { type: 'Point'; coordinates: Position };
  properties: { screenPointX: number; screenPointY: number };
  /** A browser's own time of the press: a busy page tells it late. */
  timeStamp?: number;
}

export interface MapRegionEvent {
  type: 'Feature';
  /** The middle of the part that nothing covers. */
  geometry: { type: 'Point'; coordinates: Position };
  properties: {
    zoomLevel: number;
    heading: number;
    pitch: number;
    visibleBounds: Corners;
    isUserInteraction: boolean;
  };
}

export interface FoundFeature {
  type: 'Feature';
  geometry: { type: string; coordinates?: unknown };
  properties: Record<string, unknown> | null;
}

interface CameraStop {
  center?: Position;
  zoom?: number;
  pitch?: number;
  /** Degrees clockwise from north. */
  heading?: number;
  /** Milliseconds. */
  duration: number;
}

/** What a map does when it is told. Queries look at what is drawn, in the given layers. */
export interface MapCommands {
  setCamera(stop: CameraStop): void;
  fitBounds(corners: Corners, padding: Edges, duration: number): void;
  /** `top` is the larger number, `right` too. */
  featuresInRect(rect: Edges, layerIds: readonly string[]): Promise<FoundFeature[]>;
  featuresAt(position: Position, layerIds: readonly string[]): Promise<FoundFeature[]>;
  /** Where on the chart a point of the view lies, however the chart is turned. Nothing before there is a map. */
  positionAt(point: ViewPoint): Promise<Position | undefined>;
  /** Where in the view a position lies, which may be outside of it. */
  pointAt(position: Position): Promise<ViewPoint | undefined>;
}

/** A picture of a chart with nothing of ours on it. */
export interface SnapshotRequest {
  styleURL: string;
  /** In points, like the height. */
  width: number;
  height: number;
  area: { center: Position; zoom: number } | { corners: Corners };
}

export interface MapViewProps {
  ref?: Ref<MapCommands>;
  /** Without one there is nothing to see yet. */
  styleURL?: string;
  /** What covers the map: cameras keep to the rest. */
  contentInset: Edges;
  /** `bounds` count where there is no centre. */
  initialCamera?: { center?: Position; zoom?: number; bounds?: Corners };
  minZoomLevel: number;
  maxZoomLevel: number;
  zoomEnabled: boolean;
  scrollEnabled: boolean;
  rotateEnabled: boolean;
  pitchEnabled: boolean;
  preferredFramesPerSecond: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** What a browser calls it to those who can't see it. */
  accessibilityLabel?: string;
  /** Follows fingers over the map. */
  responder?: Partial<GestureResponderHandlers>;
  onWillStartLoadingMap(): void;
  /** Style, tiles and everything else of the first picture are there. */
  onDidFinishLoadingMap(): void;
  /** After each picture, also while the map moves: only then a query finds what is new. */
  onDidFinishRenderingFrame?(): void;
  onPress?(event: MapPressEvent): void;
  onLongPress?(event: MapPressEvent): void;
  onRegionWillChange?(event: MapRegionEvent): void;
  onRegionIsChanging?(event: MapRegionEvent): void;
  onRegionDidChange?(event: MapRegionEvent): void;
  /** Sources, layers and images. */
  children?: ReactNode;
}

/** For what moves: takes other data without a drawing of the screen, until the source is given a new `shape`. */
export interface ShapeCommands {
  setShape(shape: FeatureCollection): void;
}

/** Data of our own. One feature that changes among thousands costs little where features have an `id`. */
export interface ShapeSourceProps {
  ref?: Ref<ShapeCommands>;
  id: string;
  shape: FeatureCollection;
  /** Needed by lines that are coloured along their way. */
  lineMetrics?: boolean;
  children?: ReactNode;
}

/** A source of the chart style; the layers within are drawn from it. */
export interface StyleSourceProps {
  id: string;
  children?: ReactNode;
}

export interface RasterSourceProps {
  id: string;
  /** Addresses with {z}, {x} and {y}. */
  tileUrlTemplates: string[];
  tileSize?: number;
  minZoomLevel?: number;
  maxZoomLevel?: number;
  children?: ReactNode;
}

/** Layout and paint properties in lower camel case; values are constants or expressions. */
export type MapLayerStyle = Record<string, unknown>;

export interface MapLayerProps {
  id: string;
  type: 'line' | 'symbol' | 'circle' | 'fill' | 'raster' | 'background';
  style?: MapLayerStyle;
  filter?: unknown[];
  /** Of a vector source. */
  sourceLayerID?: string;
  minZoomLevel?: number;
  maxZoomLevel?: number;
  /** Directly above or below another layer, as soon as that exists. Without either, on top. */
  aboveLayerID?: string;
  belowLayerID?: string;
}

/** By name, a bundled picture or the address of one, with two pixels to the point. */
export interface MapImagesProps {
  images: Record<string, number | string>;
}

/** The parts of a map. A style that is loaded anew brings all of them back, in the same order. */
export interface MapRenderer {
  MapView: ComponentType<MapViewProps>;
  ShapeSource: ComponentType<ShapeSourceProps>;
  StyleSource: ComponentType<StyleSourceProps>;
  RasterSource: ComponentType<RasterSourceProps>;
  MapLayer: ComponentType<MapLayerProps>;
  MapImages: ComponentType<MapImagesProps>;
  /** Gives the address of the picture, for an `Image`. Fails when the chart can't be had. */
  drawSnapshot(request: SnapshotRequest): Promise<string>;
  /** Lets the first map be drawn at once. */
  prepare(): Promise<unknown>;
  /** Whatever else is drawn meanwhile holds the map up. */
  sharesThread: boolean;
  /** Lets maps load from this device though there is no network. */
  assumeConnected(): void;
}
