import { type LocationRecord, onLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { getCoordinateLocationKey, type Position } from '@/measures/geodesy';
import { hours } from '@/measures/time';
import { type MarineRecord, parseWeatherWorldOnline } from '../forecast/marineForecast';
import type { MetEntry, MetRecord } from '../forecast/metForecast';
import { getWeatherMetSuccess, getWeatherWorldOnlineSuccess } from '../forecast/weatherState';

const DROBAK: Position = [10.63, 59.66];
const START = Date.UTC(2024, 5, 10);
const DAYS = Array.from({ length: 9 }, (_, day) => day);

const at = (hour: number) => new Date(START + hours(hour)).toISOString();
const record = { key: getCoordinateLocationKey(DROBAK), timestamp: at(0), isMock: true };

/** Every sixth hour: warm by day, windy on every other one, with rain at the end. */
const entriesAt = (hour: number): MetEntry[] => {
  const day = Math.floor(hour / 24);
  const temperature = { value: String(hour % 24 === 12 ? 19 + day : 11) };
  const windSpeed = { mps: String(day % 2 ? 9 : 3) };
  const sky = {
    precipitation: { value: String(day > 6 ? 4.5 : 0) },
    symbol: { number: day > 6 ? '10' : '2' },
  };
  return [
    {
      from: at(hour),
      to: at(hour),
      location: { temperature, windSpeed, windDirection: { deg: String(40 * day) } },
    },
    { from: at(hour), to: at(hour + 6), location: sky },
  ];
};

const air: MetRecord = {
  ...record,
  data: {
    weatherdata: {
      product: { time: DAYS.flatMap((day) => [0, 6, 12, 18].flatMap((hour) => entriesAt(24 * day + hour))) },
    },
  },
};

const sea: MarineRecord = {
  ...parseWeatherWorldOnline(
    {
      data: {
        nearest_area: [{ longitude: '10.630', latitude: '59.660' }],
        weather: DAYS.slice(0, 7).map((day) => ({
          date: at(24 * day).slice(0, 10),
          hourly: ['0', '600', '1200', '1800'].map((time) => ({
            time,
            tempC: '15',
            sigHeight_m: '0.6',
            swellHeight_m: '0.4',
            swellDir: '190',
            waterTemp_C: '14',
            swellPeriod_secs: '3.5',
          })),
          tides: [
            {
              tide_data: [
                ['02:10', '2:10 AM', 'LOW', '0.12'],
                ['08:25', '8:25 AM', 'HIGH', '0.61'],
              ].map(([clock = '', tideTime = '', tide_type = '', tideHeight_mt = '']) => ({
                tideDateTime: `${at(24 * day).slice(0, 10)} ${clock}`,
                tideTime,
                tide_type,
                tideHeight_mt,
              })),
            },
          ],
        })),
      },
    },
    record.key,
    record.timestamp,
  ),
  isMock: true,
};

const location: LocationRecord = {
  longitude: DROBAK[0],
  latitude: DROBAK[1],
  altitude: 0,
  heading: 0,
  speed: 0,
  time: START,
};

/** Puts the boat into the Oslofjord, with the weather of some days in June. */
export const mockWeatherData = (): AppThunk => (dispatch) => {
  dispatch(onLocation(location));
  dispatch(getWeatherMetSuccess([air]));
  dispatch(getWeatherWorldOnlineSuccess([sea]));
  navigationUtils.navigate('WeatherScreen');
};
