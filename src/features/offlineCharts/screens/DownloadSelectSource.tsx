import type { Feature, Polygon } from 'geojson';
import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getCenter } from '@/chart/camera/viewport';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { getDefaultMapFont } from '@/chart/layers/layerStyles';
import { getColor } from '@/chart/mapColors';
import { InRow, MapLayer, ShapeSource } from '@/chart/view/parts';
import { getDownloadedPacks } from '../offlineMapsState';
import type { OfflinePack } from '../offlinePack';

const toPolygon = ({ id, title, bounds: [[west, south], [east, north]] }: OfflinePack): Feature<Polygon> => ({
  type: 'Feature',
  id,
  geometry: {
    type: 'Polygon',
    coordinates: [
      [
        [west, south],
        [east, south],
        [east, north],
        [west, north],
        [west, south],
      ],
    ],
  },
  properties: { id, type: title },
});

/** The renderer would write the name of a polygon into each tile that it touches. */
const toFeatures = (pack: OfflinePack): Feature[] => [
  toPolygon(pack),
  pointFeature(getCenter(pack.bounds), { id: pack.id, type: pack.title }),
];
const IS_POINT = ['==', ['geometry-type'], 'Point'];

const color = getColor('ROUTE');
const FILL = { fillColor: color, fillOpacity: 0.3 };
const NAME = {
  textField: ['get', 'type'],
  textAnchor: 'center',
  textFont: [getDefaultMapFont()],
  textColor: color,
  textHaloColor: '#ffffff',
  textHaloWidth: 2,
};
const LINE = { lineColor: color, lineWidth: 1 };

/** The user's areas, whatever their state. */
export const DownloadSelectSource = () => {
  const packs = useSelector(getDownloadedPacks);
  const shape = useMemo(() => collectionOf(packs.flatMap(toFeatures)), [packs]);
  return (
    <InRow row="offlineAreas">
      <ShapeSource id="DOWNLOADED_SOURCE" shape={shape}>
        <MapLayer id="ignore_FILL" type="fill" style={FILL} />
        <MapLayer id="ignore_NAME" type="symbol" filter={IS_POINT} style={NAME} />
        <MapLayer id="ignore_LINE" type="line" style={LINE} />
      </ShapeSource>
    </InRow>
  );
};
