/*
 * Answers geocoding requests from the towns and place names of a sea chart. `geocoder` searches
 * names around a focus point and gives the nearest town as GeoJSON, while `addressFinder` gives
 * the nearest town as an address. Both read coordinates through `askedPosition` and ask for the
 * chart again on each request. Positions are converted to the chart's world coordinates before the
 * nearest town is looked up.
 */
import { toLngLat, toWorld } from './chart/geometry/world';
import type { SeaChart } from './chart/seaChart';
import { refuse } from './http/refusal';
import { type Call, get, type Handler, serve } from './http/routes';
import { kindOfTown, placesNamed } from './placeNames';

/** Where a request asks about. Each service has its own names for the two coordinates. */
export const askedPosition = (
  { url }: Call,
  [east, north] = ['lon', 'lat'],
): [longitude: number, latitude: number] => {
  // A missing parameter is parsed as NaN, for which the range checks below are false, so it is
  // refused like a longitude of 181.
  const longitude = Number.parseFloat(url.searchParams.get(east) ?? '');
  const latitude = Number.parseFloat(url.searchParams.get(north) ?? '');
  return Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90
    ? [longitude, latitude]
    : refuse('VALIDATION');
};

/** Knows places by their names, and names by their places. */
export const geocoder = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/autocomplete', async (call) => {
      // With `||` an empty text is refused as well as a missing one.
      const text = call.url.searchParams.get('text') || refuse('VALIDATION');
      const focus = askedPosition(call, ['focus.point.lon', 'focus.point.lat']);
      const features = await placesNamed(await chart(), text, focus);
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
      // Without a town the answer is still a collection, with an empty list.
      return Response.json({ type: 'FeatureCollection', features: features ? [features] : [] });
    }),
  ]);

/** The address of a position: the nearest town, called a city, town or village by its size. */
export const addressFinder = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/reverse', async (call) => {
      const [longitude, latitude] = askedPosition(call);
      const towns = await (await chart()).objects.towns();
      const town = towns.nearest(...toWorld([longitude, latitude]));
      // The asked position is sent back as text, not the town's own, and a miss is an `error`
      // field under status 200.
      return Response.json(
        town
          ? {
              lat: String(latitude),
              lon: String(longitude),
              display_name: town.name,
              address: { [kindOfTown(town.population)]: town.name, country_code: town.country.toLowerCase() },
            }
          : { error: 'Unable to geocode' },
      );
    }),
  ]);
