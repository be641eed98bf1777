import type { Feature, LineString } from 'geojson';
import type { LocationRecord } from '@/core/location/locationState';
import { TILE_SIZE } from '@/measures/geodesy/mercator';
import { easeInOut, type Glide, isOver, linear, resting, valuesAt } from './glide';
import {
  computeAnimatedRotationValue,
  getAccuracyPixelValue,
  getAimLinestring,
  isInstantLocationChange,
} from './vesselGeometry';

/** Metres: a better fix than that needs no circle. */
const GOOD_ACCURACY = 60;

/** Milliseconds. */
const SHORT_GLIDE = 400;
const LONGEST_GLIDE = 10_000;

/** Less than these isn't worth a frame: points of the screen, degrees, and a share of the opacity. */
const LEAST = { move: 0.25, turn: 0.5, fade: 0.02 };

/** What is seen of the boat: the ends of its aim line, the first being the boat itself, and the rest about it. */
export interface VesselLook {
  line: [from: number[], to: number[]];
  rotation: number;
  /** Of the accuracy circle, in points. */
  radius: number;
  opacity: number;
}

export interface Travel {
  isMoving: boolean;
  isRecordingTrack: boolean;
}

const toNumbers = ({ geometry }: Feature<LineString>) => geometry.coordinates.flat();

const accuracyOf = ({ latitude, accuracy = 0 }: LocationRecord, zoom: number) => [
  getAccuracyPixelValue(latitude, accuracy, zoom),
  accuracy > GOOD_ACCURACY ? 1 : 0,
];

const glideTime = (fix: LocationRecord, previous: LocationRecord, { isMoving, isRecordingTrack }: Travel) => {
  if (isInstantLocationChange(fix, previous) || (isMoving && isRecordingTrack)) {
    return 0;
  }
  return isMoving ? Math.max(0, Math.min(fix.time - previous.time, LONGEST_GLIDE)) : SHORT_GLIDE;
};

/** Lets the boat glide from fix to fix. Draws when something has visibly changed, and rests when all is in place. */
export class VesselMotion {
  private line: Glide;
  private rotation: Glide;
  private accuracy: Glide;
  private shown: readonly number[];
  private frame: number | undefined;

  constructor(
    private fix: LocationRecord,
    direction: number,
    isMoving: boolean,
    private zoom: number,
    private readonly draw: (look: VesselLook) => void,
  ) {
    this.line = resting(toNumbers(getAimLinestring(fix, direction, isMoving)));
    this.rotation = resting([direction]);
    this.accuracy = resting(accuracyOf(fix, zoom));
    this.shown = this.valuesAt(0);
  }

  get look(): VesselLook {
    const [longitude = 0, latitude = 0, east = 0, north = 0, rotation = 0, radius = 0, opacity = 0] =
      this.shown;
    const line: VesselLook['line'] = [
      [longitude, latitude],
      [east, north],
    ];
    return { line, rotation, radius, opacity };
  }

  follow(fix: LocationRecord, direction: number, travel: Travel) {
    const start = performance.now();
    const duration = glideTime(fix, this.fix, travel);
    this.fix = fix;
    const [turned = direction] = valuesAt(this.rotation, start);
    // The same angle, but within one turn, whichever way round the boat has come to it.
    const from = ((turned % 360) + 360) % 360;
    const to = computeAnimatedRotationValue(Math.round(direction), from);
    this.rotation = { from: [from], to: [to], start, duration, ease: easeInOut };
    this.line = {
      from: valuesAt(this.line, start),
      to: toNumbers(getAimLinestring(fix, direction, travel.isMoving)),
      start,
      duration,
      ease: linear,
    };
    this.go();
  }

  showAccuracy(fix: LocationRecord, zoom: number) {
    const start = performance.now();
    const from = valuesAt(this.accuracy, start);
    this.zoom = zoom;
    this.accuracy = { from, to: accuracyOf(fix, zoom), start, duration: SHORT_GLIDE, ease: easeInOut };
    this.go();
  }

  stop() {
    if (this.frame !== undefined) {
      cancelAnimationFrame(this.frame);
      this.frame = undefined;
    }
  }

  private go() {
    this.frame ??= requestAnimationFrame(this.step);
  }

  private readonly step = () => {
    const now = performance.now();
    const isAtRest = [this.line, this.rotation, this.accuracy].every((glide) => isOver(glide, now));
    const next = this.valuesAt(now);
    if (this.isWorthDrawing(next, isAtRest)) {
      this.shown = next;
      this.draw(this.look);
    }
    this.frame = isAtRest ? undefined : requestAnimationFrame(this.step);
  };

  private valuesAt(now: number) {
    return [this.line, this.rotation, this.accuracy].flatMap((glide) => valuesAt(glide, now));
  }

  private isWorthDrawing(next: readonly number[], isLast: boolean) {
    const move = (LEAST.move * 360) / (TILE_SIZE * 2 ** this.zoom);
    const least = [move, move, move, move, LEAST.turn, LEAST.move, LEAST.fade];
    return next.some(
      (value, index) => Math.abs(value - (this.shown[index] ?? 0)) > (isLast ? 0 : (least[index] ?? 0)),
    );
  }
}
