import type { Cloud } from '../cloud/cloud';
import { refuse } from '../http/refusal';
import { type Call, get, type Handler, limitOf, param, type Route, serve } from '../http/routes';
import { measured, STRUCTURE, type Trip, tripOf } from './trip';

const askedTrip = (call: Call): Trip => tripOf(param(call, 'trip')) ?? refuse('NOT_FOUND');

export const processorOf = (accountId: string) => `processor-${accountId}`;

/** What the account service tells of the trips of sailing processors, to those who have linked one. */
export const tripRoutes = (cloud: Cloud): Route[] => {
  const linked =
    (answer: (trip: Trip) => object): Handler =>
    async (call) => {
      const caller = await cloud.accountOf(call);
      return param(call, 'device') === processorOf(caller)
        ? Response.json(answer(askedTrip(call)))
        : refuse('ACCESS_DENIED');
    };

  return [
    get(
      '/lorvex/dovrak/:device/trips/:trip/structure',
      linked(() => STRUCTURE),
    ),
    get(
      '/lorvex/dovrak/:device/trips/:trip',
      linked(({ start, seconds }) => ({
        startTime: new Date(start).toISOString(),
        finishTime: new Date(start + 1000 * seconds).toISOString(),
      })),
    ),
  ];
};

const rounded = (values: Record<string, number>) =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, Math.round(100 * value) / 100]));

const MOST_ROWS = 10_000;

/** Of what was measured every tenth of a second, as many rows as are wanted, spread over the time asked for. */
export const rowsOf = (trip: Trip, from: number, to: number, limit: number) => {
  const first = Math.max(from, trip.start);
  const last = Math.min(to, trip.start + 1000 * trip.seconds);
  const count = Math.max(0, Math.min(limit, Math.floor((last - first) / 100) + 1));
  const timeOf = (index: number) =>
    100 * Math.floor((first + (count > 1 ? (index * (last - first)) / (count - 1) : 0)) / 100);
  return Array.from({ length: count }, (_, index) => {
    const time = timeOf(index);
    const { quick, slow } = measured(trip, time);
    // Some things are measured once a second: the rest of its rows come without them.
    const isNewSecond = index === 0 || Math.floor(time / 1000) > Math.floor(timeOf(index - 1) / 1000);
    return {
      timestamp: new Date(time).toISOString(),
      value: rounded(isNewSecond ? { ...quick, ...slow } : quick),
    };
  });
};

/** The measurements themselves. */
export const tripData = (cloud: Cloud): Handler =>
  serve([
    get('/:trip', async (call) => {
      await cloud.accountOf(call);
      const trip = askedTrip(call);
      const [from, to] = ['from', 'to'].map((name) => Date.parse(call.url.searchParams.get(name) ?? ''));
      return from && to
        ? Response.json(rowsOf(trip, from, to, Math.min(MOST_ROWS, limitOf(call) ?? MOST_ROWS)))
        : refuse('VALIDATION');
    }),
  ]);
