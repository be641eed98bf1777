import type { HearHiddenFocus, HearWheel, KeepFocusWithin } from './focus';

const isElement = (thing: unknown): thing is HTMLElement => thing instanceof HTMLElement;
const GENTLY = { preventScroll: true };
/** Frames within which what made way for a layer shows itself again. Before that it takes no focus. */
const SHOWING = 10;

export const keepFocusWithin: KeepFocusWithin = (layer) => {
  if (!isElement(layer)) {
    return () => {};
  }
  const opener = document.activeElement;
  const neighbours = [...(layer.parentElement?.children ?? [])].filter(
    (element) => isElement(element) && element !== layer && !element.inert,
  );
  const giveBack = (patience: number) => {
    const isStillHere = layer.contains(document.activeElement) || document.activeElement === document.body;
    if (isStillHere && isElement(opener) && patience > 0) {
      opener.focus(GENTLY);
      requestAnimationFrame(() => giveBack(patience - 1));
    }
  };
  for (const neighbour of neighbours) {
    neighbour.toggleAttribute('inert', true);
  }
  layer.focus(GENTLY);
  return () => {
    for (const neighbour of neighbours) {
      neighbour.toggleAttribute('inert', false);
    }
    giveBack(SHOWING);
  };
};

/** Nobody can scroll such an element by hand. */
const isClipped = (element: HTMLElement) => getComputedStyle(element).overflowY === 'hidden';

export const hearHiddenFocus: HearHiddenFocus = (layer, onHidden) => {
  if (!isElement(layer)) {
    return () => {};
  }
  const takeBack = ({ target }: Event) => {
    if (isElement(target) && target.scrollTop > 0 && isClipped(target)) {
      target.scrollTop = 0;
      onHidden();
    }
  };
  // Scrolling doesn't bubble.
  layer.addEventListener('scroll', takeBack, true);
  return () => layer.removeEventListener('scroll', takeBack, true);
};

export const hearWheel: HearWheel = (layer, onDown) => {
  if (!isElement(layer)) {
    return () => {};
  }
  const hear = ({ deltaY }: WheelEvent) => {
    if (deltaY > 0) onDown();
  };
  layer.addEventListener('wheel', hear, { passive: true });
  return () => layer.removeEventListener('wheel', hear);
};
