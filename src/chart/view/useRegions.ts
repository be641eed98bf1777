/*
 * Takes each event of a map at rest through a chain of filters: first validity, then whether the
 * change matters, then who caused it. What passes goes to the caller, with the features at the
 * centre if wanted. The last recorded event is both the measure for the next change and the place
 * whose attribution is looked up.
 */
import { type RefObject, useCallback, useRef } from 'react';
import { devError } from '@/core/liveLog/developmentLog';
import type { FoundFeature, MapCommands, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { getIsRegionDidChangeEventValid, isSignificantChange } from '../camera/regionEvents';
import { ORVANE_MAP_NAUTICAL_DATA_MIN_ZOOMLEVEL } from '../mapConstants';
import { CHART_LAYERS } from './usePresses';

export type ReportedRegion = MapRegionEvent & { metadata?: FoundFeature[] };

interface Options {
  onRegionDidChange?: (region: ReportedRegion) => void;
  /** Also movements by the application, and those that changed next to nothing. */
  alwaysPropagateRegionDidChange?: boolean;
  includeMetadataOnRegionDidChange?: boolean;
  /** Hears of each maker of the chart data in the middle. */
  onAttribution?: (source: unknown) => void;
  refreshVisibleItems: () => void;
}

/** Reports where the map has come to rest. */
export const useRegions = (map: RefObject<MapCommands | null>, options: Options) => {
  const last = useRef<MapRegionEvent>(undefined);
  const latest = useRef(options);
  latest.current = options;

  const report = useCallback(
    async (event: MapRegionEvent) => {
      const {
        onRegionDidChange,
        alwaysPropagateRegionDidChange,
        includeMetadataOnRegionDidChange,
        onAttribution,
        refreshVisibleItems,
      } = latest.current;
      const commands = map.current;
      if (!commands || !getIsRegionDidChangeEventValid(event)) {
        return;
      }
      // A turned device shows other things around the same centre.
      refreshVisibleItems();
      // Without a callback this is falsy, so unless everything is propagated, attribution is
      // skipped too.
      const isWanted = onRegionDidChange && isSignificantChange(event, last.current);
      if (!isWanted && !alwaysPropagateRegionDidChange) {
        return;
      }
      if (event.properties.isUserInteraction || alwaysPropagateRegionDidChange) {
        // Recorded before the await, so an event that arrives during the query is compared with
        // this one. Movements by the application are recorded only when everything is propagated.
        last.current = event;
        if (includeMetadataOnRegionDidChange && onRegionDidChange) {
          // If this query fails, the callback isn't called for this event, and the error ends in
          // the log below.
          const metadata = await commands.featuresAt(event.geometry.coordinates, CHART_LAYERS);
          onRegionDidChange({ ...event, metadata });
        } else {
          onRegionDidChange?.(event);
        }
      }
      // Not always this event: after an unrecorded movement by the application it is the earlier
      // one, and after the await above it may be a newer one.
      const seen = last.current;
      if (onAttribution && seen && seen.properties.zoomLevel >= ORVANE_MAP_NAUTICAL_DATA_MIN_ZOOMLEVEL) {
        const found = await commands.featuresAt(seen.geometry.coordinates, ['ATTRIBUTION_OVERLAY']);
        // The set reports a source once per event, however many features name it; features without
        // one count together as a single undefined.
        for (const source of new Set(found.map(({ properties }) => properties?.srcprv))) {
          onAttribution(source);
        }
      }
    },
    [map],
  );
  return useCallback(
    (event: MapRegionEvent) => {
      report(event).catch((error) => devError('Telling where the map has come to rest failed', error));
    },
    [report],
  );
};
