const MOUSE = ['mouseover', 'mousemove', 'mousedown', 'mouseup', 'click'] as const;

/**
 * After a tap browsers play the mouse, for pages that know no fingers. A busy page gets it only after the next tap, and the renderer
 * would stop the zoom that it has made of both. So nobody hears of a mouse that is older than the last finger. Gives what ends this.
 */
export const skipLateMouse = (map: HTMLElement) => {
  let touched = Number.NEGATIVE_INFINITY;
  const touch = ({ timeStamp }: Event) => {
    touched = timeStamp;
  };
  const skip = (event: Event) => {
    if (event.timeStamp < touched && event.target instanceof Node && map.contains(event.target)) {
      event.stopPropagation();
    }
  };
  map.addEventListener('touchstart', touch, { passive: true });
  // Before the document, where the renderer listens too.
  for (const type of MOUSE) {
    window.addEventListener(type, skip, true);
  }
  return () => {
    map.removeEventListener('touchstart', touch);
    for (const type of MOUSE) {
      window.removeEventListener(type, skip, true);
    }
  };
};
