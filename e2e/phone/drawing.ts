import type { View } from './screen';

const textIn = ({ props }: View) =>
  Object.values(props).reduce<number>(
    (sum, value) => sum + (typeof value === 'string' ? value.length : 0),
    0,
  );

/** Plays what React Native does on Android while something else is in front: it keeps each change, and carries out none. */
export const createDrawing = (isInFront: () => boolean) => {
  let known = new Map<number, View['props']>();
  /** Characters in all that waits. */
  let waiting = 0;
  return {
    waiting: () => waiting,
    catchUp() {
      waiting = 0;
    },
    take(roots: readonly View[]) {
      const drawn = new Map<number, View['props']>();
      const walk = (view: View) => {
        drawn.set(view.tag, view.props);
        if (!isInFront() && known.get(view.tag) !== view.props) {
          waiting += textIn(view);
        }
        view.children.forEach(walk);
      };
      roots.forEach(walk);
      known = drawn;
    },
  };
};
