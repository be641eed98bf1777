import { describe, expect, it } from 'vitest';
import { isNumeric, validateGeometry, validateLocationObject } from '@/measures/validators';
import {
  validateAutoRouteSettings,
  validateBoat,
  validateEditRoute,
  validatePlace,
  validateReview,
  validateSnapshotConfig,
  validateTrack,
  validateWeatherData,
} from './validators';

describe('records', () => {
  const point = { type: 'Point', coordinates: [10.5, 59.5] };
  const line = {
    coordinates: [
      [10, 59],
      [11, 59],
    ],
  };
  const place = { title: 'Skerry', category_id: 'Anchoring', geometry: point, zoomlevel: 12, images: [] };
  const track = { name: 'Sunday', from: 'Skerry', to: 'Marina', geometry: line };
  const centre = { width: 300, height: 200, centerCoordinate: [10, 59] };
  const corners = { width: 300, height: 200, bounds: line.coordinates };

  it.each([
    ['a place', validatePlace(place)],
    ['a track', validateTrack(track)],
    ['a route that is hidden on the map', validateEditRoute('Home', { geometry: line }, false)],
    ['a boat', validateBoat({ name: 'Sula', type: 37 })],
    ['a picture around a point', validateSnapshotConfig(centre)],
    ['a picture between two corners', validateSnapshotConfig(corners)],
    ['a review', validateReview({ score: 5, comment: '!' })],
    ['router settings', validateAutoRouteSettings({ averageCruiseSpeed: 5, depthThreshold: 10 })],
    ['a forecast', validateWeatherData({ data: { weatherdata: { product: { time: [] } } } })],
    ['a position at 0, 0', validateLocationObject({ longitude: 0, latitude: 0 })],
  ])('accepts %s', (_, isValid) => {
    expect(isValid).toBe(true);
  });

  it.each([
    ['no place', validatePlace(undefined)],
    ['a place without a title', validatePlace({ ...place, title: '' })],
    ['a place of an unknown category', validatePlace({ ...place, category_id: 'Volcano' })],
    ['a place without a position', validatePlace({ ...place, geometry: { coordinates: [] } })],
    ['a place without a list of photos', validatePlace({ ...place, images: undefined })],
    ['a track without an end', validateTrack({ ...track, to: undefined })],
    ['a line of one position', validateGeometry({ coordinates: [[10, 59]] })],
    ['a route that may or may not be shown', validateEditRoute('Home', { geometry: line }, undefined)],
    ['a boat whose type is a text', validateBoat({ name: 'Sula', type: '37' })],
    ['a boat of a type that users cannot choose', validateBoat({ name: 'Sula', type: 35 })],
    ['a picture without width', validateSnapshotConfig({ ...centre, width: 0 })],
    ['a picture of one corner', validateSnapshotConfig({ ...corners, bounds: [[10, 59]] })],
    ['no stars', validateReview({ score: 0, comment: 'Calm' })],
    ['six stars', validateReview({ score: 6, comment: 'Calm' })],
    ['a review without words', validateReview({ score: 5, comment: '' })],
    ['a standing boat', validateAutoRouteSettings({ averageCruiseSpeed: 0, depthThreshold: 2 })],
    ['a threshold too deep', validateAutoRouteSettings({ averageCruiseSpeed: 5, depthThreshold: 10.01 })],
    ['half a forecast', validateWeatherData({ data: { weatherdata: null } })],
    ['half a position', validateLocationObject({ longitude: 10 })],
    ['a numeric text', isNumeric('5')],
    ['infinity', isNumeric(Number.POSITIVE_INFINITY)],
  ])('refuses %s', (_, isValid) => {
    expect(isValid).toBe(false);
  });
});
