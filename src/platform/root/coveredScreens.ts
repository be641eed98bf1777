const isLaidOut = ({ target }: ResizeObserverEntry) => target.getClientRects().length > 0;

/**
 * On a phone a screen keeps its layout while another one covers it. A browser takes all room from it, and what stands
 * there would measure nothing, and rise anew at every return: the sheet, the chart. So nothing hears that it has no room.
 */
export const keepLayoutOfCoveredScreens = () => {
  window.ResizeObserver = class extends ResizeObserver {
    constructor(tell: ResizeObserverCallback) {
      super((entries, observer) => {
        const laidOut = entries.filter(isLaidOut);
        if (laidOut.length > 0) {
          tell(laidOut, observer);
        }
      });
    }
  };
};
