/*
 * Draws the place under edit straight from the edit state in the store, so a change there shows on
 * the map without being saved first. The state becomes a collection of one feature, which goes
 * either into a symbol layer for the home harbour or into the shape component that the ordinary
 * places use too.
 */
import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { collectionOf, pointFeature } from '@/chart/layers/features';
import { DARK_MODE } from '@/chart/mapColors';
import { MapLayer, ShapeSource } from '@/chart/view/parts';
import { type EditPlace, getEditPlace } from '@/content/places/editPlaceState';
import { computePlaceIconColor, isZorvikPlaceCategory } from '@/content/places/icons/deviceIcons';
import { PlaceSourceShape } from './PlaceSourceShape';
import { editedHomeHarborStyle } from './placeStyles';

/**
 * Without coordinates the falsy value itself comes back, and the component takes that as the sign
 * to draw nothing.
 */
const toShape = ({ id, title, categoryId, colorId, coordinates }: EditPlace, color: string) =>
  coordinates &&
  collectionOf([
    pointFeature(coordinates, {
      _id: id,
      title,
      category_id: categoryId,
      isZorvikPlaceCategory: isZorvikPlaceCategory(categoryId),
      backdropColor: computePlaceIconColor(categoryId, colorId, color === DARK_MODE),
    }),
  ]);

/** The place that is being edited, as it will look. */
export const OrvaneEditPlaceSource = memo(function OrvaneEditPlaceSource({ color }: { color: string }) {
  const place = useSelector(getEditPlace);
  const shape = useMemo(() => toShape(place, color), [place, color]);
  const harborStyle = useMemo(() => editedHomeHarborStyle(color), [color]);
  if (!shape) {
    return null;
  }
  // The shape is the same in both cases; only source, layer and style differ.
  return place.isHomeHarbor ? (
    <ShapeSource id="EDIT_PLACE_HOME_HARBOR_SOURCE" shape={shape}>
      <MapLayer id="EDIT_PLACE_HOME_HARBOR" type="symbol" style={harborStyle} />
    </ShapeSource>
  ) : (
    <PlaceSourceShape color={color} geoJson={shape} sourceId="EDIT_PLACE_SOURCE" />
  );
});
