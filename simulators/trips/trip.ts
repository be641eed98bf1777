/*
 * Computes what a boat measures on a trip from the trip and the time alone, without stored data or
 * chance, so that the same moment gives the same values whenever it is asked. A trip is packed
 * into its id by tripId and unpacked by tripOf, which makes the id enough to find the passage,
 * start and duration again. The values then come from the position along the passage and from slow
 * swings of wind, speed and depth.
 */
import { Passage, SHIP_FAIRWAYS, SMALL_FAIRWAYS } from '../fairways/passage';

/** From Holmestrand to Drøbak, from Horten to Tønsberg, and from Fredrikstad out to sea; each begins off the jetty. */
export const PASSAGES = [SHIP_FAIRWAYS[6], SMALL_FAIRWAYS[3], SHIP_FAIRWAYS[4]].map(
  (fairway) => new Passage(fairway?.points.slice(1) ?? []),
);

/** A trip that a sailing processor has measured. Its id alone tells which: a passage, when, and for how long. */
export interface Trip {
  id: string;
  passage: Passage;
  /** Milliseconds since 1970. */
  start: number;
  seconds: number;
}

export const tripOf = (id: string): Trip | undefined => {
  // Without a match all three texts are empty. Number('') is 0, which is a valid passage, so it is
  // the check for more than 0 seconds that turns such an id down.
  const [, number = '', start = '', seconds = ''] = /^sailed-(\d{1,3})-(\d{10})-(\d{1,6})$/.exec(id) ?? [];
  const passage = PASSAGES[Number(number)];
  return passage && Number(seconds) > 0
    ? { id, passage, start: 1000 * Number(start), seconds: Number(seconds) }
    : undefined;
};

/**
 * Rounds to whole seconds: passage 1, start 1700000000500 and 5400.4 seconds give
 * sailed-1-1700000000-5400. The half second of the start is lost when tripOf reads it.
 */
export const tripId = (passage: number, start: number, seconds: number) =>
  `sailed-${passage}-${Math.floor(start / 1000)}-${Math.round(seconds)}`;

/** What is measured ten times a second, with its units … */
const QUICK = {
  'Bow Position': 'none',
  'Boat Speed': 'knots',
  'Course Over Ground': 'positionDegree',
  'Speed Over Ground': 'knots',
  'Speed Through Water': 'knots',
};
/** … and once a second. */
const SLOW = {
  'Apparent Wind Angle': 'angleDegree',
  'Apparent Wind Speed': 'knots',
  'True Wind Direction': 'positionDegree',
  'True Wind Speed': 'knots',
  'Velocity Made Good': 'knots',
  'True Wind Angle': 'angleDegree',
  'TWA Correction': 'angleDegree',
  'TWS Correction': 'knots',
  Depth: 'feet',
  'Signed Leeway Angle': 'angleDegree',
  Course: 'positionDegree',
  Heading: 'positionDegree',
  'Magnetic Variation': 'angleDegree',
  Heel: 'angleDegree',
  Trim: 'angleDegree',
  'Rudder Angle': 'angleDegree',
  'Air Temperature': 'celsius',
  'Tide Set': 'positionDegree',
  'Tide Rate': 'knots',
  'Barometric Pressure': 'inchHg',
  'Sea Temperature': 'celsius',
};
export const STRUCTURE = { ...QUICK, ...SLOW };

const RADIAN = Math.PI / 180;
const KNOTS = 3600 / 1852;

/** Swings around zero with the time, fast and slow. */
const swing = (seconds: number, period: number) =>
  0.8 * Math.sin((2 * Math.PI * seconds) / period) + 0.2 * Math.sin((38 * Math.PI * seconds) / period);

/**
 * The remainder keeps the sign in JavaScript, hence the second step: -30 becomes 330, and 370
 * becomes 10.
 */
const turned = (degrees: number) => ((degrees % 360) + 360) % 360;

/** What the boat has measured at a moment. */
export const measured = ({ passage, start, seconds }: Trip, time: number) => {
  const since = (time - start) / 1000;
  // The share of the time that has passed is taken as the share of the length, so the position
  // advances evenly even though the speed below swings.
  const heading = turned(passage.at((since / seconds) * passage.length).heading + 4 * swing(since, 70));
  // The mean speed in metres per second, turned into knots and varied by up to a quarter: 36,000
  // metres in 7200 seconds are 5 metres per second, about 9.7 knots.
  const speed = (passage.length / seconds) * KNOTS * (1 + 0.25 * swing(since, 900));
  const windDirection = turned(205 + 25 * swing(since, 5400));
  const windSpeed = 12 + 5 * swing(since, 2400);
  // Brings the angle into -180 up to 180, negative when the wind comes from port: wind from 350 on
  // heading 10 gives 340, then 160, then -20.
  const windAngle = turned(windDirection - heading + 180) - 180;
  // The boat's own speed adds to the wind from ahead. Together with the part from the side it
  // gives the apparent wind below.
  const ahead = windSpeed * Math.cos(windAngle * RADIAN) + speed;
  const aside = windSpeed * Math.sin(windAngle * RADIAN);
  const heel = (aside / 20) * windSpeed;
  const quick: Record<keyof typeof QUICK, number> = {
    'Bow Position': 0,
    'Boat Speed': speed,
    'Course Over Ground': turned(heading + 2),
    'Speed Over Ground': speed + 0.3,
    'Speed Through Water': speed,
  };
  const slow: Record<keyof typeof SLOW, number> = {
    'Apparent Wind Angle': Math.atan2(aside, ahead) / RADIAN,
    'Apparent Wind Speed': Math.hypot(ahead, aside),
    'True Wind Direction': windDirection,
    'True Wind Speed': windSpeed,
    'Velocity Made Good': speed * Math.cos(windAngle * RADIAN),
    'True Wind Angle': windAngle,
    'TWA Correction': 1.5,
    'TWS Correction': 0.2,
    Depth: 60 + 45 * swing(since, 1800),
    'Signed Leeway Angle': heel / 6,
    Course: turned(heading + 2),
    Heading: heading,
    'Magnetic Variation': 4.2,
    Heel: heel,
    Trim: 1 + 0.5 * swing(since, 9),
    'Rudder Angle': 3 * swing(since, 25),
    'Air Temperature': 18 + 3 * swing(since, 40_000),
    'Tide Set': 180,
    'Tide Rate': 0.3,
    'Barometric Pressure': 29.9 + 0.05 * swing(since, 30_000),
    'Sea Temperature': 16.5 + swing(since, 20_000),
  };
  return { quick, slow };
};
