import { useRef, useState } from 'react';
import { type GestureResponderEvent, type LayoutChangeEvent, Platform } from 'react-native';
import { useDrag } from '../touch/useDrag';
import { THUMB_SIZE } from './sliderStyles';
import { areSame, moveThumb, nearestThumb, ratioOf, type SliderRange, toValues } from './sliderValues';

export interface Sliding {
  /** A list holds one value for each of two thumbs. */
  value: number | readonly number[];
  /** Turned a quarter turn anticlockwise: the owner sizes the frame for the turned slider. */
  vertical?: boolean;
  disabled?: boolean;
  /** Every change while a thumb moves, with one value for each thumb. */
  onChange?: (values: number[]) => void;
  /** Tells the value from before the move. */
  onSlidingStart?: (value: number | readonly number[]) => void;
  onSlidingComplete?: (values: number[]) => void;
}

const NONE = -1;
/** Half of what a wet finger still hits. */
const GRIP = 22;

/**
 * The values of the thumbs and what moves them. They are the owner's until the user moves one. The owner may take the
 * new values over or leave them, and sets the thumbs again with any other value; never under a finger, though.
 */
export const useThumbs = (range: SliderRange, sliding: Sliding) => {
  const { value, vertical = false, disabled = false, onChange, onSlidingStart, onSlidingComplete } = sliding;
  const [active, setActive] = useState(NONE);
  const given = toValues(value);
  const [known, setKnown] = useState(given);
  const [values, setValues] = useState(given);
  if (!areSame(known, given)) {
    setKnown(given);
    if (active === NONE) setValues(given);
  }

  const length = useRef(0);
  const move = useRef({ index: NONE, from: 0, values });
  const places = () => values.map((own) => ratioOf(own, range));
  const ratioOfTravel = (travel: number) => travel / Math.max(1, length.current - THUMB_SIZE);
  const placeOf = ({ nativeEvent: { locationX, locationY } }: GestureResponderEvent) => {
    // Phones measure along the turned frame, a browser from the upper left corner of where it stands.
    const along = vertical && Platform.OS === 'web' ? length.current - locationY : locationX;
    return ratioOfTravel(along - THUMB_SIZE / 2);
  };
  const isOnThumb = (place: number) => {
    const thumb = places()[nearestThumb(places(), place)] ?? 0;
    return Math.abs(place - thumb) <= ratioOfTravel(GRIP);
  };

  const start = (index: number, from: number) => {
    move.current = { index, from, values };
    setActive(index);
    onSlidingStart?.(value);
  };
  const moveTo = (target: number) => {
    const next = moveThumb(move.current.values, move.current.index, target, range);
    if (disabled || areSame(next, move.current.values)) return;
    move.current.values = next;
    setValues(next);
    onChange?.(next);
  };
  const travelTo = (place: number) => moveTo(range.min + place * (range.max - range.min));
  const end = () => {
    setActive(NONE);
    onSlidingComplete?.(move.current.values);
  };

  const drag = useDrag({
    disabled,
    vertical,
    grabs: (event) => isOnThumb(placeOf(event)),
    onStart: (event, travel) => {
      const place = placeOf(event) - ratioOfTravel(travel);
      const index = nearestThumb(places(), place);
      // A thumb stays where it is under the finger that takes it, and comes to one that starts beside it.
      start(index, isOnThumb(place) ? (places()[index] ?? 0) : place);
    },
    onTravel: (travel) => travelTo(move.current.from + ratioOfTravel(travel)),
    onRelease: end,
    onLost: end,
  });

  return {
    values,
    active,
    frame: {
      ...drag,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        length.current = nativeEvent.layout.width;
      },
    },
    /** A press beside the thumbs brings the nearest one there. */
    ground: {
      onStartShouldSetResponder: () => !disabled,
      onResponderRelease: (event: GestureResponderEvent) => {
        const place = placeOf(event);
        start(nearestThumb(places(), place), place);
        travelTo(place);
        end();
      },
    },
    /** Moves a thumb without a finger. */
    stepBy: (index: number, steps: number) => {
      start(index, 0);
      moveTo((values[index] ?? 0) + steps * (range.step || (range.max - range.min) / 100));
      end();
    },
  };
};
