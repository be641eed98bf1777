import type { Map as GlMap } from 'maplibre-gl';
import type { Edges } from '../mapRenderer';

/** What covers the map, and so where its middle is. */
export class Inset {
  private edges = { top: 0, right: 0, bottom: 0, left: 0 };
  private isNew = false;

  set(edges: Edges) {
    // It may reach beyond the map's edge; the renderer wants none of that.
    const [top, right, bottom, left] = edges;
    this.edges = {
      top: Math.max(top, 0),
      right: Math.max(right, 0),
      bottom: Math.max(bottom, 0),
      left: Math.max(left, 0),
    };
    this.isNew = true;
  }

  /** For a movement that brings the map to it. */
  take() {
    this.isNew = false;
    return this.edges;
  }

  /** Moves the middle, not the chart under it: somebody may have a finger there. */
  settle(map: GlMap) {
    if (this.isNew && !map.isMoving()) {
      const padding = this.take();
      const { clientWidth, clientHeight } = map.getContainer();
      const canvas = map.getCanvas();
      if (canvas.clientWidth !== clientWidth || canvas.clientHeight !== clientHeight) {
        // The device has been turned, and the map is about to hear of it: what was in the middle stays there.
        map.jumpTo({ padding });
        return;
      }
      const middle: [number, number] = [
        (clientWidth + padding.left - padding.right) / 2,
        (clientHeight + padding.top - padding.bottom) / 2,
      ];
      map.jumpTo({ center: map.unproject(middle), padding });
    }
  }
}
