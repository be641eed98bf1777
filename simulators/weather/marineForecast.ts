import { DateTime } from 'luxon';
import { depthAt } from '../chart/depth/depths';
import { type LngLat, toWorld } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import { tidesNear } from '../chart/tides/tides';
import { refuse } from '../http/refusal';
import { get, type Handler, serve } from '../http/routes';
import { weatherAt } from './weather';

const DAYS = 7;
/** Hours of a day that are told. */
const STEPS = [0, 6, 12, 18];

/** Of the chart that is asked whether a sea is near. */
const ZOOM = 7;
/** Its land is as high at some two kilometres from the water. */
const INLAND = -90;

const isBySea = async (chart: SeaChart, position: LngLat) => {
  const [x, y] = toWorld(position);
  const [column, row] = [x, y].map((place) => Math.min(2 ** ZOOM - 1, Math.floor(place * 2 ** ZOOM)));
  return depthAt(await chart.depthsAt(ZOOM, column ?? 0, row ?? 0), x, y) > INLAND;
};

const positionOf = ({ searchParams }: URL): LngLat => {
  const [latitude = Number.NaN, longitude = Number.NaN] = (searchParams.get('q') ?? '')
    .split(',')
    .map(Number.parseFloat);
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180
    ? [longitude, latitude]
    : refuse('VALIDATION');
};

const stepOf = (midnight: DateTime, hour: number, position: LngLat) => {
  const weather = weatherAt(midnight.set({ hour }).toMillis())(...position);
  return {
    time: String(100 * hour),
    tempC: weather.temperature.toFixed(0),
    sigHeight_m: weather.waveHeight.toFixed(1),
    swellHeight_m: (0.7 * weather.waveHeight).toFixed(1),
    swellPeriod_secs: weather.wavePeriod.toFixed(1),
    winddirDegree: weather.windFrom.toFixed(0),
    // Swell runs on in the direction of an older wind.
    swellDir: ((weather.windFrom + 30) % 360).toFixed(0),
    waterTemp_C: weather.waterTemperature.toFixed(0),
  };
};

/** Waves and tides, every value a text. The time is that of the clocks on board. */
const forecast = async (position: LngLat) => {
  const today = DateTime.now().startOf('day');
  const tides = await tidesNear(position, today.toJSDate(), today.plus({ days: DAYS }).toJSDate());
  const [longitude, latitude] = tides?.position ?? position;
  return {
    nearest_area: [{ latitude: latitude.toFixed(3), longitude: longitude.toFixed(3) }],
    weather: Array.from({ length: DAYS }, (_, day) => {
      const midnight = today.plus({ days: day });
      const events = (tides?.turns ?? [])
        .map(({ time, level, high }) => ({ at: DateTime.fromJSDate(time), level, high }))
        .filter(({ at }) => at.hasSame(midnight, 'day'));
      return {
        date: midnight.toFormat('yyyy-MM-dd'),
        hourly: STEPS.map((hour) => stepOf(midnight, hour, position)),
        ...(tides && {
          tides: [
            {
              tide_data: events.map(({ at, level, high }) => ({
                tideDateTime: at.toFormat('yyyy-MM-dd HH:mm'),
                tideTime: at.toFormat('h:mm a', { locale: 'en-US' }),
                tide_type: high ? 'HIGH' : 'LOW',
                tideHeight_mt: level.toFixed(2),
              })),
            },
          ],
        }),
      };
    }),
  };
};

/** Knows the seas alone. Inland it has nothing to tell, and says so in an answer that looks like a success. */
export const marineForecast = (chart: () => Promise<SeaChart>): Handler =>
  serve([
    get('/premium/v1/marine.ashx', async ({ url }) => {
      if (!url.searchParams.get('key')) {
        return refuse('ACCESS_DENIED');
      }
      const position = positionOf(url);
      const data = (await isBySea(await chart(), position))
        ? await forecast(position)
        : { error: [{ msg: 'There is no sea near this place' }] };
      return Response.json({ data });
    }),
  ]);
