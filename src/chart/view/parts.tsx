import type { FeatureCollection } from 'geojson';
import { createContext, memo, type ReactNode, use } from 'react';
import { platform } from '@/platform';
import type {
  MapLayerProps,
  RasterSourceProps,
  ShapeSourceProps,
  StyleSourceProps,
} from '@/platform/mapRenderer/mapRenderer';
import { DSHARE } from '../mapConstants';

// What can stand in a map. The device's renderer draws it.

export type { MapLayerStyle } from '@/platform/mapRenderer/mapRenderer';

export const ShapeSource = (props: ShapeSourceProps) => {
  const { ShapeSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};
/** A source of the chart itself, to draw more from it. */
export const StyleSource = (props: StyleSourceProps) => {
  const { StyleSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};
export const RasterSource = (props: RasterSourceProps) => {
  const { RasterSource: Source } = platform().mapRenderer;
  return <Source {...props} />;
};

const HIGHEST = 'highest';
const RowContext = createContext(HIGHEST);
const topOf = (row: string) => `TOP_OF/${row}`;

interface RowProps {
  /** One of `src/map/layers/layerRows.ts`. */
  row: string;
  children?: ReactNode;
}

/** The layers within lie over those of lower rows and under those of higher ones, whichever come first. */
export const InRow = ({ row, children }: RowProps) => <RowContext value={row}>{children}</RowContext>;

/** In its row, and there over what came before it, unless it names a neighbour. */
export const MapLayer = (props: MapLayerProps) => {
  const { MapLayer: Layer } = platform().mapRenderer;
  const row = use(RowContext);
  return (
    <Layer {...props} belowLayerID={props.aboveLayerID ? undefined : (props.belowLayerID ?? topOf(row))} />
  );
};

const NOTHING: FeatureCollection = { type: 'FeatureCollection', features: [] };
const INVISIBLE = { visibility: 'none' };

/**
 * Holds the rows apart by an invisible layer on top of each. Phones bring our sources back onto a new chart in any
 * order, and what names a layer that isn't there may never come or end the application: so these stand in every map,
 * before all others, and nobody names a layer that comes and goes.
 */
export const Rows = memo(function Rows({ rows }: { rows: readonly string[] }) {
  const { ShapeSource: Source, MapLayer: Layer } = platform().mapRenderer;
  return (
    <Source id="ROWS_SOURCE" shape={NOTHING}>
      {[DSHARE, ...[...rows, HIGHEST].map(topOf)].map((id) => (
        <Layer key={id} id={id} type="background" style={INVISIBLE} />
      ))}
    </Source>
  );
});
