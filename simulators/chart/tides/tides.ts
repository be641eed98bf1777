import type { Station } from '@neaps/tide-database';
import { DateTime } from 'luxon';
import type { LngLat } from '../geometry/world';

// Loaded with the first question: it takes a moment, and most runs never ask.
const database = () => import('@neaps/tide-database');
const predictors = () => import('@neaps/tide-predictor');

/** An id is one part of an address, so it has no slash in it. */
const idOf = ({ id }: Station) => id.replace('/', '.');
const predictsItself = ({ kind, type }: Station) => kind === 'tide' && type === 'reference';

/** Seconds from one predicted height to the next. */
const INTERVAL = 600;

export const tideStationsIn = async (south: number, west: number, north: number, east: number) => {
  const { bbox } = await database();
  return bbox([west, south, east, north], { filter: predictsItself }).map((station) => ({
    tide_id: idOf(station),
    name: station.name,
    position: [station.longitude, station.latitude],
  }));
};

/** Times are told as the clocks on board show them. */
const height = ({ time, level }: { time: Date; level: number }) => ({
  year: time.getFullYear(),
  month: time.getMonth() + 1,
  day: time.getDate(),
  hour: time.getHours(),
  minute: time.getMinutes(),
  height: Math.round(level * 100) / 100,
});

const predictorOf = async ({ datums, chart_datum = '', harmonic_constituents }: Station) => {
  const { createTidePredictor } = await predictors();
  return createTidePredictor(harmonic_constituents, {
    offset: (datums.MSL ?? 0) - (datums[chart_datum] ?? datums.LAT ?? 0),
  });
};

/** Kilometres: beyond that a station tells nothing about a place. */
const REACH = 300;

/** When the tide turns at the nearest station, and where that is; nothing where none is near. */
export const tidesNear = async ([longitude, latitude]: Readonly<LngLat>, start: Date, end: Date) => {
  const { nearest } = await database();
  const [station] = nearest({ longitude, latitude, maxDistance: REACH, filter: predictsItself }) ?? [];
  return (
    station && {
      position: [station.longitude, station.latitude] as const,
      turns: (await predictorOf(station)).getExtremesPrediction({ start, end }),
    }
  );
};

export const tidesOfDay = async (id: string, year: number, month: number, day: number) => {
  const { stationsById } = await database();
  const station = stationsById.get(id.replace('.', '/'));
  if (!station) {
    return undefined;
  }
  const predictor = await predictorOf(station);
  const start = new Date(year, month - 1, day);
  const end = new Date(year, month - 1, day, 23, 59, 59);
  const prediction = predictor
    .getTimelinePrediction({ start, end, timeFidelity: INTERVAL })
    .filter(({ time }) => time <= end);
  const extremes = predictor.getExtremesPrediction({ start, end });
  // Where the tide turns once a day, a day can have but one extreme: its highest and lowest moment stand in.
  const byHeight = [...prediction].sort((one, other) => one.level - other.level);
  const events = extremes.length > 1 ? extremes : [byHeight[0], byHeight.at(-1)].filter((event) => !!event);
  return {
    station_id: id,
    timezone: DateTime.fromJSDate(start, { zone: station.timezone }).offset / 60,
    events: events.map(height),
    prediction: prediction.map(height),
  };
};
