/*
 * Makes up a fleet and works out where each vessel is at a given time. `fleetOf` makes the vessels
 * from their numbers, 0 upwards, and `reportOf` turns one of them and a time into what the service
 * tells. No position is stored or moved on, so reports can be asked for in any order of time.
 */
import { chance } from '../chart/geometry/chance';
import { type Passage, SHIP_FAIRWAYS, SMALL_FAIRWAYS } from '../fairways/passage';

export type Source = 'radar' | 'ais';

/** What the service tells of a vessel. */
export interface VesselReport {
  tracking_id: string;
  loc: { lat: number; lon: number };
  timestamp: string;
  /** Degrees; 511 when the vessel doesn't send it, and then its course tells. */
  heading: number;
  /** Metres per second. */
  speed: number;
  at_sea: boolean;
  boat_name: string;
  type: Source;
  /**
   * Only in reports of `ais` vessels.
   */
  meta?: VesselDetails & { Course: string };
}

export interface VesselDetails {
  BoatType: string;
  Radio: string;
  Callsign: string;
  Type: string;
}

export interface Vessel {
  id: string;
  name: string;
  source: Source;
  details: VesselDetails;
  isMoored: boolean;
  /**
   * False only for the boats among the `ais` vessels; their heading is reported as 511.
   */
  hasCompass: boolean;
  fairway: Passage;
  /** Metres from the beginning of its fairway when time began. */
  start: number;
  speed: number;
}

const FIRST = ['Stella', 'Nordic', 'Fjord', 'Havørn', 'Little', 'Blue', 'Anna', 'Wind', 'Solveig', 'Salty'];
const SECOND = ['Maris', 'Queen', 'Breeze', 'II', 'Tern', 'Pearl', 'Dancer', 'of Horten', 'Star', 'Runner'];
const SHIPS = ['Cargo', 'Tanker', 'Passenger', 'Tug', 'Fishing'];
const BOATS = ['Sailboat', 'Motorboat', 'Sailboat', 'Motorboat', 'RIB'];

const vesselOf = (number: number): Vessel => {
  // Each property draws under a purpose number of its own, 1 to 8; a new property needs a new one.
  const by = (purpose: number) => chance(number, 77, purpose);
  const pick = <T>(list: readonly [T, ...T[]] | T[], purpose: number): T => {
    const [first] = list;
    const found = list[Math.floor(by(purpose) * list.length)] ?? first;
    if (found === undefined) throw new Error('There is nothing to pick from');
    return found;
  };
  const isShip = number % 5 === 0;
  // Of numbers 0 to 4, 0 is a ship with `ais`, 1 a boat with `ais`, and 2 to 4 are boats with
  // `radar`; then it repeats.
  const source: Source = number % 5 < 2 ? 'ais' : 'radar';
  const fairway = pick(isShip ? SHIP_FAIRWAYS : SMALL_FAIRWAYS, 1);
  const isMoored = by(2) < 0.25;
  return {
    id: `${source}-${number}`,
    name: `${pick(FIRST, 3)} ${pick(SECOND, 4)}`,
    source,
    details: {
      BoatType: pick(isShip ? SHIPS : BOATS, 5),
      Radio: String(257_000_000 + Math.floor(by(6) * 999_999)),
      Callsign: `LA${1000 + (number % 9000)}`,
      Type: source === 'ais' ? (isShip ? 'Class A' : 'Class B') : 'Phone',
    },
    isMoored,
    hasCompass: source === 'radar' || isShip,
    fairway,
    // Who is moored lies near the harbour in which the fairway begins.
    start: by(7) * (isMoored ? 250 : 2 * fairway.length),
    speed: isMoored ? 0 : isShip ? 4 + 5 * by(8) : 1.5 + 6 * by(8) ** 2,
  };
};

export const fleetOf = (vessels: number): Vessel[] =>
  Array.from({ length: vessels }, (_, index) => vesselOf(index));

/** Each vessel sails its fairway up and down, so the time alone tells where it is. */
export const reportOf = (vessel: Vessel, time: number): VesselReport => {
  const { fairway, details, speed } = vessel;
  // Metres into a round trip, there and back. With a fairway of 1000, a start of 300 and a speed
  // of 2, after 600 seconds it is 1500 of 2000: on the way back, 500 from the beginning.
  const sailed = (vessel.start + (speed * time) / 1000) % (2 * fairway.length);
  const isOnWayBack = sailed > fairway.length;
  const { position, heading } = fairway.at(isOnWayBack ? 2 * fairway.length - sailed : sailed);
  // The remainder comes after the rounding, so 359.6 gives 0 and not 360. On the way back 270
  // becomes 90.
  const course = Math.round(isOnWayBack ? heading + 180 : heading) % 360;
  return {
    tracking_id: vessel.id,
    loc: { lat: position[1], lon: position[0] },
    timestamp: new Date(time).toISOString(),
    heading: vessel.hasCompass ? course : 511,
    speed,
    at_sea: !vessel.isMoored,
    boat_name: vessel.name,
    type: vessel.source,
    ...(vessel.source === 'ais' && { meta: { ...details, Course: String(course) } }),
  };
};
