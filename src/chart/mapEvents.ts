import { perRun } from '@/core/store/holder';
import type { RegionEvent } from './camera/regionEvents';
import type { RootMode } from './modes/rootModes';

/** What comes too often for the store, or only moves something: controls that move with it listen here. */
interface MapEvents {
  /** The main map moves; ten times a second at most. */
  onRegionIsChanging: RegionEvent;
  /** The compass, in whole degrees. */
  onOrientationChange: number;
  /** The user is to see the chart: the sheet of the present mode goes down to this height, the lowest being 0. */
  onSheetWanted: number;
  /** How far the sheet of a mode is scrolled, in points. A flung one may still tell it when the next mode is there. */
  onSheetScrolled: { rootMode: RootMode; y: number };
}

type Listeners = { [Name in keyof MapEvents]: Set<(payload: MapEvents[Name]) => void> };
const listeners = perRun(
  (): Listeners => ({
    onRegionIsChanging: new Set(),
    onOrientationChange: new Set(),
    onSheetWanted: new Set(),
    onSheetScrolled: new Set(),
  }),
);

export const mapEvents = {
  emit<Name extends keyof MapEvents>(name: Name, payload: MapEvents[Name]) {
    for (const listener of listeners()[name]) {
      listener(payload);
    }
  },
  addListener<Name extends keyof MapEvents>(name: Name, listener: (payload: MapEvents[Name]) => void) {
    const all = listeners()[name];
    all.add(listener);
    return { remove: () => all.delete(listener) };
  },
};
