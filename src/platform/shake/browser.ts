import type { OnShake } from './shake';

/** Who has the page on a table presses this key instead. */
const KEY = 'F8';

export const onShake: OnShake = (listener) => {
  const onKeyDown = ({ key, repeat }: KeyboardEvent) => {
    if (key === KEY && !repeat) listener();
  };
  window.addEventListener('keydown', onKeyDown);
  return () => window.removeEventListener('keydown', onKeyDown);
};
