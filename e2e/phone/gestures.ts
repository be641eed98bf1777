import type { Answers } from './nativeSide';
import type { View } from './screen';

const SCROLLERS = ['RCTScrollView', 'AndroidHorizontalScrollView'];

/** Plays the side to which views tell what gestures they take. */
export const createGestures = () => {
  const kinds = new Map<number, string>();
  /** By the tags of their views. */
  const taken = new Map<number, Set<number>>();
  const takes = ({ tag }: View, kind: string) =>
    [...(taken.get(tag) ?? [])].some((handler) => kinds.get(handler) === kind);

  const answers: Answers = {
    RNGestureHandlerModule: {
      createGestureHandler: (kind: string, handler: number) => kinds.set(handler, kind),
      attachGestureHandler(handler: number, view: number) {
        taken.set(view, (taken.get(view) ?? new Set()).add(handler));
      },
      dropGestureHandler: (handler: number) => kinds.delete(handler),
    },
  };
  return {
    answers,
    /** A list that nobody can scroll: what it stands in is dragged itself, and leaves nothing to views without a gesture. */
    isStuck: (view: View, within: readonly View[]) =>
      SCROLLERS.includes(view.name) &&
      !takes(view, 'NativeViewGestureHandler') &&
      within.some((outer) => takes(outer, 'PanGestureHandler')),
  };
};
