/*
 * Answers a request for a place with an XML forecast that starts at the current full hour. The
 * weather is first computed for one hour after another, and the entries of the document are then
 * built from slices of that list: a moment from one hour, a period from several. Nothing is kept
 * between requests, so asking again for the same place within the hour gives the same text.
 */
import { askedPosition } from '../geocoder';
import { get, serve } from '../http/routes';
import { type Weather, weatherAt } from './weather';

const HOUR = 60 * 60 * 1000;
/** Every hour is told for at least so long, then every sixth one. */
const HOURLY = 60;
const DAYS = 9;

/** The numbers of the weather symbols that this sky needs; worse weather has a higher one. */
const symbolOf = ({ precipitation, temperature, clouds }: Weather): number => {
  // Rain decides before clouds do, and cold before the amount: 7 mm gives 11 at 10 degrees, 12 at
  // 1 degree and 13 below zero.
  if (precipitation >= 0.1) {
    const rain = precipitation > 6 ? 11 : precipitation > 1 ? 10 : 9;
    return temperature < 0 ? 13 : temperature < 1.5 ? 12 : rain;
  }
  return clouds < 0.15 ? 1 : clouds < 0.4 ? 2 : clouds < 0.75 ? 3 : 4;
};

const COMPASS = ['N', 'NE', 'E', 'SE', 'S', 'SW', 'W', 'NW'];

/**
 * The remainder brings directions just west of north back to the first name: 350 / 45 rounds to 8,
 * and 8 % 8 is 0, "N".
 */
const instant = ({ temperature, windFrom, windSpeed }: Weather) =>
  `<temperature id="TTT" unit="celsius" value="${temperature.toFixed(1)}"/>` +
  `<windDirection id="dd" deg="${windFrom.toFixed(1)}" name="${COMPASS[Math.round(windFrom / 45) % 8]}"/>` +
  `<windSpeed id="ff" mps="${windSpeed.toFixed(1)}"/>`;

const period = (hours: Weather[]) => {
  // Hours are rounded before they are added, so that a period equals the sum of its hourly
  // entries: twice 0.14 mm is told as 0.2, not 0.3.
  const rain = hours.reduce((sum, { precipitation }) => sum + Number(precipitation.toFixed(1)), 0);
  const warmest = Math.max(...hours.map(({ temperature }) => temperature));
  return (
    `<precipitation unit="mm" value="${rain.toFixed(1)}"/>` +
    (hours.length === 6 ? `<maxTemperature id="TTT" unit="celsius" value="${warmest.toFixed(1)}"/>` : '') +
    `<symbol number="${Math.max(...hours.map(symbolOf))}"/>`
  );
};

const textOf = (time: number) => new Date(time).toISOString().replace('.000Z', 'Z');

const forecast = (longitude: number, latitude: number, now: number): string => {
  const start = Math.floor(now / HOUR) * HOUR;
  // The six hours beyond the last day are there for periods that begin near the end: one from hour
  // 215 reads hours 215 to 220.
  const hours = Array.from({ length: 24 * DAYS + 6 }, (_, hour) =>
    weatherAt(start + hour * HOUR)(longitude, latitude),
  );
  const entry = (from: number, length: number, values: string) =>
    `<time datatype="forecast" from="${textOf(start + from * HOUR)}" to="${textOf(start + (from + length) * HOUR)}">` +
    `<location altitude="0" latitude="${latitude}" longitude="${longitude}">${values}</location></time>`;

  // Counted from the epoch, so the sixth hours are 00, 06, 12 and 18 UTC whatever hour the
  // forecast starts at.
  const isSixth = (hour: number) => (start / HOUR + hour) % 6 === 0;
  // Lies between 60 and 65. With a start at 10 UTC it is 62, because 10 + 62 is 72, a multiple of
  // six.
  const lastHourly = hours.findIndex((_, hour) => hour >= HOURLY && isSixth(hour));
  const entries = hours.slice(0, 24 * DAYS).flatMap((weather, hour) => {
    if (hour > lastHourly && !isSixth(hour)) {
      return [];
    }
    // The next moment after `lastHourly` is six hours away, so from there on one period of six
    // hours fills the gap.
    const lengths = hour < lastHourly ? [1, 2, 3, 6] : [6];
    return [
      entry(hour, 0, instant(weather)),
      ...lengths.map((length) => entry(hour, length, period(hours.slice(hour, hour + length)))),
    ];
  });
  return (
    `<?xml version="1.0" encoding="UTF-8"?>\n<weatherdata created="${textOf(start)}">` +
    `<product class="pointData">\n${entries.join('\n')}\n</product></weatherdata>`
  );
};

/** Temperature, wind, rain and sky for any place on earth, as XML. */
export const pointForecast = serve([
  get('/weatherapi/locationforecast/2.0/classic', (call) => {
    const document = forecast(...askedPosition(call), Date.now());
    return new Response(document, { headers: { 'content-type': 'application/xml' } });
  }),
]);
