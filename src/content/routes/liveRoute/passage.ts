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
/**
 * What a boat may drift back and still go on, or gain where it cuts a corner. Slow ones may lie at anchor, and swing from
 * one side to the other.
 */
const slackOf = (course: number | undefined) => (course === undefined ? 0.25 : 0.1);
/** Beside each other, two legs that meet differ little in how far they have come, but in how near they are. */
const WEIGHT_OF_NEARNESS = 5;

export interface Progress {
  /** From the start of the route. */
  along: number;
  /** Where the boat was then. */
  boat?: Coordinates;
}

interface Passage extends PointOnLine {
  distance: number;
}

/** A line with how far each of its positions lies along it: measured once, for it may have thousands. */
export interface MeasuredLine {
  line: readonly Coordinates[];
  lengths: readonly number[];
}
export const measured = (line: readonly Coordinates[]): MeasuredLine => {
  let length = 0;
  return {
    line,
    lengths: line.map((position, index) => {
      length += getDistanceToCoordinates(line[index - 1] ?? position, position);
      return length;
    }),
  };
};

/** The nearest point of each leg that is about as near as the nearest one. */
const nearPassages = ({ line, lengths }: MeasuredLine, boat: Coordinates, { along }: Progress): Passage[] => {
  // No leg that is farther away than the point to which the boat was going needs to be measured.
  const next = line[lengths.findIndex((length) => length >= along)] ?? line[0];
  let nearest = next ? getDistanceToCoordinates(next, boat) : 0;
  const passages: Passage[] = [];
  for (let leg = 0; leg < line.length - 1; leg += 1) {
    const [from = [], to = []] = [line[leg], line[leg + 1]];
    // From there the line has to lead as far before it is near the boat. A leg is hardly ever twice as long as the shortest way.
    const reach = (lengths[leg] ?? 0) + (getDistanceToCoordinates(from, boat) - nearest - NEAR) / 2;
    if ((lengths[leg + 1] ?? 0) < reach) {
      while ((lengths[leg + 2] ?? reach) < reach) leg += 1;
      continue;
    }
    const position = nearestPointOnLine([from, to], boat)?.position;
    if (position) {
      const distance = getDistanceToCoordinates(position, boat);
      nearest = Math.min(nearest, distance);
      passages.push({ leg, position, distance });
    }
  }
  return passages.filter(({ distance }) => distance <= nearest + NEAR);
};

const alongTo = ({ line, lengths }: MeasuredLine, { leg, position }: PointOnLine) =>
  (lengths[leg] ?? 0) + getDistanceToCoordinates(line[leg] ?? position, position);

/**
 * Of the legs that are about equally near, the one that goes on from the progress so far, else one that runs with the
 * boat's course. People cut corners and turn back: a leg that is clearly nearer is the right one in any case.
 */
export const findPassage = (
  way: MeasuredLine,
  boat: Coordinates,
  progress: Progress,
  course: number | undefined,
): PointOnLine | undefined => {
  const near = nearPassages(way, boat, progress);
  const slack = slackOf(course);
  const moved = progress.boat ? getDistanceToCoordinates(progress.boat, boat) : 0;
  // That of a slow boat shows after a while.
  const heading = course ?? (progress.boat && moved > NEAR ? getBearing(progress.boat, boat) : undefined);
  const gainOf = (passage: Passage) => alongTo(way, passage) - progress.along;
  const goingOn = near.filter((passage) => gainOf(passage) > -slack && gainOf(passage) < slack + moved);
  const onCourse = near.filter(({ leg }) => {
    const [from = [], to = []] = way.line.slice(leg, leg + 2);
    return heading !== undefined && Math.cos(toRadians(heading - getBearing(from, to))) > 0;
  });
  const effort = (passage: Passage) => {
    const gain = gainOf(passage);
    return (gain < 0 ? -2 * gain : gain) + WEIGHT_OF_NEARNESS * passage.distance;
  };
  const candidates = [goingOn, onCourse, near].find(({ length }) => length > 0) ?? [];
  return [...candidates].sort((one, other) => effort(one) - effort(other))[0];
};

/** A boat that drifts back a little has still come as far as before. */
export const progressAt = (
  way: MeasuredLine,
  passage: PointOnLine,
  boat: Coordinates,
  before: Progress,
  course: number | undefined,
): Progress => {
  const along = alongTo(way, passage);
  return along < before.along && along > before.along - slackOf(course) ? before : { along, boat };
};
