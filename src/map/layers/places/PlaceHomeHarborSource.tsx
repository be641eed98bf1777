/*
 * Draws the home harbour from the store as a single symbol, and nothing while there is none. The
 * harbour becomes a one-feature collection whose type property equals the layer's id.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { getHomeHarborIsSet } from '@/content/places/homeHarbor/homeHarbor';
import type { HomeHarbor } from '@/core/session/user';
import { t } from '@/i18n/texts';
import { homeHarborStyle } from './placeStyles';

/**
 * Either kind of id will do, but a geometry is needed too. An undefined harbour falls back to the
 * empty object, fails the test and so gives undefined.
 */
const toShape = ({ id, _id, geometry }: HomeHarbor = {}) =>
  (id || _id) && geometry
    ? collectionOf([
        pointFeature(geometry.coordinates, {
          title: t('home_harbor'),
          type: ORVANE_QUERY_FEATURES.HOME_HARBOR,
        }),
      ])
    : undefined;

export const PlaceHomeHarborSource = memo(function PlaceHomeHarborSource({ color }: { color: string }) {
  const harbor = useSelector(getHomeHarborIsSet);
  const shape = useMemo(() => toShape(harbor), [harbor]);
  const style = useMemo(() => homeHarborStyle(color), [color]);
  return shape ? (
    <ShapeSource id="HOME_HARBOR_SOURCE" shape={shape}>
      <MapLayer id={ORVANE_QUERY_FEATURES.HOME_HARBOR} type="symbol" style={style} />
    </ShapeSource>
  ) : null;
});
