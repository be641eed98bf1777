import {
  type Coordinates,
  getBearing,
  getDistanceToCoordinates,
  nearestPointOnLine,
  type PointOnLine,
  toRadians,
} from '@/measures/geodesy';

// Where a boat is along its route. A way home may lie upon the way out, and a round trip ends where it begins: the
// nearest point alone doesn't tell. All lengths are kilometres.

/** Legs whose distances to the boat differ by less are equally near, and a boat that near to a point is there. */
export const NEAR = 0.05;
/** What a boat may drift back and still go on, or gain where it cuts a corner. */
const SLACK = 0.1;
/** Beside each other, two legs that meet differ little in how far they have come, but in how near they are. */
const WEIGHT_OF_NEARNESS = 5;

export interface Progress {
  /** From the start of the route. */
  along: number;
  /** Where the boat was then. */
  boat?: Coordinates;
}

export interface Passage extends PointOnLine {
  along: number;
  distance: number;
  /** Degrees from north. */
  bearing: number;
}

/** The nearest point of each leg. */
const passagesOf = (line: readonly Coordinates[], boat: Coordinates): Passage[] => {
  let length = 0;
  return line.slice(1).flatMap((to, leg): Passage[] => {
    const from = line[leg] ?? to;
    const begun = length;
    length += getDistanceToCoordinates(from, to);
    const position = nearestPointOnLine([from, to], boat)?.position;
    return position
      ? [
          {
            leg,
            position,
            along: begun + getDistanceToCoordinates(from, position),
            distance: getDistanceToCoordinates(position, boat),
            bearing: getBearing(from, to),
          },
        ]
      : [];
  });
};

/**
 * Of the legs that are about equally near, the one that goes on from the progress so far, else one that runs with the
 * boat's course. People cut corners and turn back: a leg that is clearly nearer is the right one in any case.
 */
export const findPassage = (
  line: readonly Coordinates[],
  boat: Coordinates,
  progress: Progress,
  course: number | undefined,
): Passage | undefined => {
  const all = passagesOf(line, boat);
  const least = all.reduce((nearest, { distance }) => Math.min(nearest, distance), Number.POSITIVE_INFINITY);
  const near = all.filter(({ distance }) => distance <= least + NEAR);
  const reach = SLACK + (progress.boat ? getDistanceToCoordinates(progress.boat, boat) : 0);
  const goingOn = near.filter(
    ({ along }) => along > progress.along - SLACK && along < progress.along + reach,
  );
  const onCourse = near.filter(
    ({ bearing }) => course !== undefined && Math.cos(toRadians(course - bearing)) > 0,
  );
  const effort = ({ along, distance }: Passage) => {
    const gained = along - progress.along;
    return (gained < 0 ? -2 * gained : gained) + WEIGHT_OF_NEARNESS * distance;
  };
  const candidates = [goingOn, onCourse, near].find(({ length }) => length > 0) ?? [];
  return candidates.toSorted((one, other) => effort(one) - effort(other))[0];
};

/** A boat that drifts back a little has still come as far as before. */
export const progressAt = ({ along }: Passage, boat: Coordinates, before: Progress): Progress =>
  along < before.along && along > before.along - SLACK ? before : { along, boat };
