import { type RefObject, useCallback, useEffect, useMemo } from 'react';
import { Dimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { devError } from '@/core/liveLog/developmentLog';
import { store } from '@/core/store/holder';
import { throttled } from '@/measures/time';
import type { MapCommands } from '@/platform/mapRenderer/mapRenderer';
import { getMapIsRegionChanging, getMapVisibleItems } from '../camera/mapSelectors';
import { setMapVisibleItems } from '../camera/mapState';
import { ORVANE_QUERY_FEATURES } from '../mapConstants';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { isDataManagementMode } from '../modes/rootModes';

/** Milliseconds by which the list may be behind the chart. */
const LONGEST_LAG = 300;

const OWN_ITEMS = Object.values(ORVANE_QUERY_FEATURES);

/** The first of each id: a line is found once for each of its tiles. */
const withoutRepeats = (items: Record<string, unknown>[]) => {
  const seen = new Set<unknown>();
  return items.filter(({ _id }) => !seen.has(_id) && seen.add(_id));
};

/** While a list shows the items in view, the store knows which those are. */
export const useVisibleItems = (map: RefObject<MapCommands | null>, isSecondMap: boolean) => {
  const isWanted = isDataManagementMode(useSelector(getMapOverlayRootMode)) && !isSecondMap;

  const update = useCallback(async () => {
    if (!isWanted || !map.current) {
      return;
    }
    const { width, height } = Dimensions.get('window');
    // The list covers the lower two thirds.
    const found = await map.current.featuresInRect([height / 3, width, 0, 0], OWN_ITEMS);
    const items = withoutRepeats(found.flatMap(({ properties }) => (properties ? [properties] : [])));
    const { dispatch, getState } = store();
    if (JSON.stringify(items) !== JSON.stringify(getMapVisibleItems(getState()))) {
      dispatch(setMapVisibleItems(items));
    }
  }, [map, isWanted]);

  const refresh = useCallback(() => {
    update().catch((error) => devError('Looking for the items in view failed', error));
  }, [update]);
  useEffect(refresh);
  // An item may have come or gone where the map stands still, and the map draws it when it has time.
  const afterPicture = useMemo(
    () => throttled(() => getMapIsRegionChanging(store().getState()) || refresh(), LONGEST_LAG, false),
    [refresh],
  );
  useEffect(() => afterPicture.cancel, [afterPicture]);
  return { refresh, onDidFinishRenderingFrame: isWanted ? afterPicture.call : undefined };
};
