/*
 * Answers which tide stations lie within a box, and how the water stands at one of them on a given
 * day. Both routes read their query through numbers before they ask for tides, so a missing value
 * ends in a 400.
 */
import { type Call, get, param, type Route } from '../../http/routes';
import { done, fail } from '../relay/answers';
import { tideStationsIn, tidesOfDay } from './tides';

/**
 * An empty text counts as missing, since Number would make it 0; the text 0 itself passes.
 */
const numbers = (texts: (string | null | undefined)[]): number[] => {
  const values = texts.map((text) => (text ? Number(text) : Number.NaN));
  return values.every(Number.isFinite) ? values : fail(400, 'A number is missing');
};

/** On a device and over the internet alike. */
export const tideRoutes: Route[] = [
  get('/plugin/t_c/tides', async ({ url }: Call) => {
    // The order is south, west, north, east, with latitude first.
    const corners = (url.searchParams.get('bbox') ?? '').split(',');
    const [south = 0, west = 0, north = 0, east = 0] = numbers([0, 1, 2, 3].map((index) => corners[index]));
    return done(...(await tideStationsIn(south, west, north, east)));
  }),
  get('/plugin/t_c/tides/:id', async (call: Call) => {
    const { searchParams } = call.url;
    const [year = 0, month = 0, day = 0] = numbers(
      ['year', 'month', 'day'].map((key) => searchParams.get(key)),
    );
    const id = param(call, 'id');
    return done((await tidesOfDay(id, year, month, day)) ?? fail(404, `There is no tide station ${id}`));
  }),
];
