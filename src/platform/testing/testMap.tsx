import { Fragment, type ReactNode, useEffect, useImperativeHandle } from 'react';
import { View } from 'react-native';
import { vi } from 'vitest';
import type {
  FoundFeature,
  MapCommands,
  MapLayerProps,
  MapRenderer,
  MapViewProps,
  ShapeSourceProps,
} from '../mapRenderer/mapRenderer';

const createRecord = () => {
  /** What lies under every finger. */
  const found = { features: [] as FoundFeature[] };
  return {
    found,
    view: undefined as MapViewProps | undefined,
    shapes: new Map<string, ShapeSourceProps['shape']>(),
    layers: new Map<string, MapLayerProps>(),
    commands: {
      setCamera: vi.fn<MapCommands['setCamera']>(),
      fitBounds: vi.fn<MapCommands['fitBounds']>(),
      featuresInRect: vi.fn<MapCommands['featuresInRect']>(async () => found.features),
      featuresAt: vi.fn<MapCommands['featuresAt']>(async () => found.features),
      /** A view of 100 points to the degree, with its upper left corner at 0, 0. */
      positionAt: vi.fn<MapCommands['positionAt']>(async ([x, y]) => [x / 100, -y / 100]),
      pointAt: vi.fn<MapCommands['pointAt']>(async ([longitude, latitude]) => [
        100 * longitude,
        -100 * latitude,
      ]),
    },
    drawSnapshot: vi.fn<MapRenderer['drawSnapshot']>(async () => 'file:///snapshot.png'),
  };
};

/** Of the device that was made last: a test has one at a time. */
let current = createRecord();

const ChartView = (props: MapViewProps) => {
  const { ref, testID, children, onWillStartLoadingMap } = props;
  useImperativeHandle(ref, () => current.commands, []);
  useEffect(() => {
    current.view = props;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each view
  useEffect(() => onWillStartLoadingMap(), []);
  return <View testID={testID}>{children}</View>;
};

const MapView = (props: MapViewProps) => (props.styleURL ? <ChartView {...props} /> : null);

const ShapeSource = ({ ref, id, shape, children }: ShapeSourceProps) => {
  useImperativeHandle(ref, () => ({ setShape: (next) => void current.shapes.set(id, next) }), [id]);
  useEffect(() => {
    const { shapes } = current;
    shapes.set(id, shape);
    return () => {
      shapes.delete(id);
    };
  }, [id, shape]);
  return <Fragment>{children}</Fragment>;
};

const MapLayer = (layer: MapLayerProps) => {
  useEffect(() => {
    const { layers } = current;
    layers.set(layer.id, layer);
    return () => {
      layers.delete(layer.id);
    };
  });
  return null;
};

const OtherSource = ({ children }: { children?: ReactNode }) => <Fragment>{children}</Fragment>;
const Nothing = () => null;

export const testMapRenderer: MapRenderer = {
  MapView,
  ShapeSource,
  MapLayer,
  StyleSource: OtherSource,
  RasterSource: OtherSource,
  MapImages: Nothing,
  drawSnapshot: (request) => current.drawSnapshot(request),
  prepare: async () => {},
  sharesThread: false,
  assumeConnected: () => {},
};

/** A map in the test's hand: it loads when the test says so, and remembers what it was told to show. */
export const createTestMap = () => {
  current = createRecord();
  return current;
};
