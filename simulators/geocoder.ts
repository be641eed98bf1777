import { toLngLat, toWorld } from './chart/geometry/world';
import type { SeaChart } from './chart/seaChart';
import { refuse } from './http/refusal';
import { type Call, get, type Handler, serve } from './http/routes';
import { placesNamed } from './placeNames';

/** Where a request asks about, by its `lon` and `lat`. */
export const askedPosition = ({ url }: Call, prefix = ''): [longitude: number, latitude: number] => {
  const longitude = Number.parseFloat(url.searchParams.get(`${prefix}lon`) ?? '');
  const latitude = Number.parseFloat(url.searchParams.get(`${prefix}lat`) ?? '');
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90
    ? [longitude, latitude]
    : refuse('VALIDATION');
};

/** Knows places by their names, and names by their places. */
export const geocoder = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/autocomplete', async (call) => {
      const text = call.url.searchParams.get('text') || refuse('VALIDATION');
      const features = await placesNamed(await chart(), text, askedPosition(call, 'focus.point.'));
      return Response.json({ type: 'FeatureCollection', query: { text }, features });
    }),
    get('/reverse', async (call) => {
      const position = askedPosition(call);
      const towns = await (await chart()).objects.towns();
      const town = towns.nearest(...toWorld(position));
      const features = town && {
        type: 'Feature',
        geometry: { type: 'Point', coordinates: toLngLat([town.x, town.y]) },
        properties: { name: town.name, source: 'towns' },
      };
      return Response.json({ type: 'FeatureCollection', features: features ? [features] : [] });
    }),
  ]);
