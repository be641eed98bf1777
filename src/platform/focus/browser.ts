import type { KeepFocusWithin } from './focus';

const isElement = (thing: unknown): thing is HTMLElement => thing instanceof HTMLElement;
const GENTLY = { preventScroll: true };

export const keepFocusWithin: KeepFocusWithin = (layer) => {
  if (!isElement(layer)) {
    return () => {};
  }
  const opener = document.activeElement;
  const neighbours = [...(layer.parentElement?.children ?? [])].filter(
    (element) => isElement(element) && element !== layer && !element.inert,
  );
  for (const neighbour of neighbours) {
    neighbour.toggleAttribute('inert', true);
  }
  layer.focus(GENTLY);
  return () => {
    for (const neighbour of neighbours) {
      neighbour.toggleAttribute('inert', false);
    }
    const isStillHere = layer.contains(document.activeElement) || document.activeElement === document.body;
    if (isStillHere && isElement(opener)) {
      opener.focus(GENTLY);
    }
  };
};
