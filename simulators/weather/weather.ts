/** Metres, seconds and degrees Celsius. */
export interface Weather {
  temperature: number;
  waterTemperature: number;
  windSpeed: number;
  /** Degrees; where the wind comes from. */
  windFrom: number;
  gust: number;
  /** Hectopascal. */
  pressure: number;
  /** Millimetres in the hour that begins. */
  precipitation: number;
  /** From a clear sky, 0, to a grey one, 1. */
  clouds: number;
  waveHeight: number;
  wavePeriod: number;
}

const DAY = 24 * 60 * 60 * 1000;
const YEAR = 365.25 * DAY;
const RADIAN = Math.PI / 180;

/** Highs and lows that follow each other around the world. Latitudes, sizes and daily ways are in degrees. */
interface Track {
  count: number;
  latitude: number;
  /** Eastwards. */
  drift: number;
  size: number;
  /** Hectopascal above or below what is usual, at the most. */
  height: number;
  /** How hard it rains along its fronts, as a part of the hardest. */
  rain: number;
}
const TRACKS: Track[] = [
  { count: 7, latitude: 58, drift: 13, size: 8, height: -44, rain: 1 },
  { count: 7, latitude: -54, drift: 15, size: 8, height: -46, rain: 1 },
  { count: 5, latitude: 37, drift: 7, size: 13, height: 14, rain: 0 },
  { count: 5, latitude: -33, drift: 8, size: 13, height: 13, rain: 0 },
  { count: 9, latitude: 9, drift: -6, size: 6, height: -5, rain: 0.8 },
];

/**
 * Rain lies along lines that trail a low like the arms of a spiral. Angles are in radians from the direction of the
 * equator, westwards; distances and widths in sizes of the low.
 */
const FRONTS = [
  { angle: 0.1, bend: 0.45, width: 0.16, millimetres: 7 },
  { angle: -1.35, bend: 0.2, width: 0.32, millimetres: 2.5 },
];

interface System extends Track {
  longitude: number;
  /** East to west is shorter up there. */
  narrowing: number;
}

const systemsAt = (time: number): System[] => {
  const days = time / DAY;
  return TRACKS.flatMap((track) =>
    Array.from({ length: track.count }, (_, index): System => {
      const latitude = track.latitude + 5 * Math.sin(days / 4.3 + 1.7 * index);
      const wobble = 10 * Math.sin(days / 3.1 + 2.4 * index);
      return {
        ...track,
        latitude,
        size: track.size * (1 + 0.25 * Math.sin(5 * index)),
        longitude: (360 * index) / track.count + track.drift * days + wobble,
        height: track.height * (0.65 + 0.35 * Math.sin(days / 2.7 + 2.1 * index)),
        narrowing: Math.cos(latitude * RADIAN),
      };
    }),
  );
};

/** Around the world the short way, between -180 and 180. */
const turn = (degrees: number) => degrees - 360 * Math.round(degrees / 360);

/** So many sizes away from a low its fronts have ended. */
const DRY = 2.4;

const rainOf = ({ rain, height, latitude }: System, east: number, north: number): number => {
  const away = Math.sqrt(east * east + north * north);
  if (away > DRY) {
    return 0;
  }
  const direction = Math.atan2(-east, latitude > 0 ? -north : north);
  const fallen = FRONTS.reduce((sum, { angle, bend, width, millimetres }) => {
    const aside = direction - angle - bend * away;
    const isAlong = Math.cos(aside) > 0;
    return sum + (isAlong ? millimetres * Math.exp(-(((away * Math.sin(aside)) / width) ** 2)) : 0);
  }, 0);
  // A front begins at the low's middle and ends where the low does.
  const reach = Math.min(1, 2.5 * away) * Math.exp(-((away / 1.7) ** 4));
  return rain * fallen * reach * Math.min(1, -height / 30 + 0.3);
};

/** Not even the weakest system is felt farther away. */
const FARTHEST = 3.2;

/**
 * The world's weather at a moment. Everything in it follows from highs and lows that move on with the time: the same on
 * every run, and for everybody who asks.
 */
export const weatherAt = (time: number): ((longitude: number, latitude: number) => Weather) => {
  const systems = systemsAt(time);
  const days = time / DAY;
  const season = (peak: number) => Math.cos(2 * Math.PI * (time / YEAR - peak));

  return (longitude, latitude) => {
    const sine = Math.sin(latitude * RADIAN);
    // Doldrums, the highs of the horse latitudes, stormy seas and the cold high over the pole, in belts that meander.
    const [slow, fast] = [3 * longitude * RADIAN - days / 5, 5 * longitude * RADIAN - days / 3];
    const belt = 6 * RADIAN * (latitude + 5 * Math.sin(slow) + 3 * Math.sin(fast));
    let pressure = 1013 - 7 * Math.cos(belt);
    let risesNorth = 42 * RADIAN * Math.sin(belt);
    let risesEast = risesNorth * 15 * RADIAN * (Math.cos(slow) + Math.cos(fast));
    let rain = 0;
    for (const system of systems) {
      const { size, height } = system;
      const north = (latitude - system.latitude) / size;
      if (Math.abs(north) > FARTHEST) continue;
      const east = (turn(longitude - system.longitude) * system.narrowing) / size;
      if (Math.abs(east) < FARTHEST) {
        const felt = height * Math.exp(-east * east - north * north);
        pressure += felt;
        risesEast -= (2 * east * felt) / size;
        risesNorth -= (2 * north * felt) / size;
        rain += system.rain && rainOf(system, east, north);
      }
    }

    // Air flows around a low, and a little into it; at the equator the turning of the earth isn't felt.
    const around = 0.93 * Math.tanh(latitude / 12);
    const inwards = Math.sqrt(1 - around * around);
    const strength = 3.3 / Math.max(0.4, Math.abs(sine));
    const blowsEast = strength * (-around * risesNorth - inwards * risesEast);
    const blowsNorth = strength * (around * risesEast - inwards * risesNorth);
    const windSpeed = Math.sqrt(blowsEast ** 2 + blowsNorth ** 2);

    const precipitation = rain < 0.1 ? 0 : rain;
    const clouds = Math.min(1, Math.max(0, 0.4 + (1012 - pressure) / 45 + precipitation));
    const fromEquator = 0.4 * blowsNorth * Math.tanh(latitude / 25);
    const sun = Math.cos(2 * Math.PI * (time / DAY + longitude / 360 - 15 / 24));
    const waveHeight = 0.2 + 0.017 * windSpeed ** 2;
    return {
      temperature:
        28 -
        0.0055 * latitude ** 2 +
        9 * sine * season(0.56) +
        fromEquator +
        (3 - 2 * clouds) * sun * Math.cos(latitude * RADIAN),
      waterTemperature: Math.max(-1.8, 27.5 - 0.0052 * latitude ** 2 + 5 * sine * season(0.65)),
      windSpeed,
      windFrom: (Math.atan2(-blowsEast, -blowsNorth) / RADIAN + 360) % 360,
      gust: 1.4 * windSpeed + 1,
      pressure,
      precipitation,
      clouds,
      waveHeight,
      wavePeriod: 3 + 2.3 * Math.sqrt(waveHeight),
    };
  };
};
