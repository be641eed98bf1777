import { type RefObject, useCallback, useEffect, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { getIsLandscape, getIsSplitScreenActive, getIsTablet } from '@/core/deviceState/screen';
import { devError } from '@/core/liveLog/developmentLog';
import { store } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { throttled } from '@/measures/time';
import { platform } from '@/platform';
import type { Edges, MapCommands } from '@/platform/mapRenderer/mapRenderer';
import { getMainMapLeft } from '../camera/freeChart';
import { getMapIsRegionChanging, getMapVisibleItems } from '../camera/mapSelectors';
import { setMapVisibleItems } from '../camera/mapState';
import { ORVANE_QUERY_FEATURES } from '../mapConstants';
import { getBottomSheetWidth } from '../modes/layout';
import { getMapOverlayRootMode } from '../modes/overlayState';
import { isDataManagementMode } from '../modes/rootModes';

/** Milliseconds by which the list may be behind the chart. */
const LONGEST_LAG = 300;

const OWN_ITEMS = Object.values(ORVANE_QUERY_FEATURES);

/** What a list leaves free of the main map. */
const getFreeParts = (state: RootState): Edges[] => {
  const screen = platform().device.screenSize();
  const { height } = screen;
  const width = screen.width - getMainMapLeft(state);
  // It covers the lower two thirds of a phone, and stands at the left of a wider screen, or over the second map.
  const above: Edges = [height / 3, width, 0, 0];
  const beside: Edges = [height, width, 0, getIsSplitScreenActive(state) ? 0 : getBottomSheetWidth()];
  if (getIsLandscape(state)) {
    return [beside];
  }
  return getIsTablet(state) ? [above, beside] : [above];
};

/** The first of each id: a line is found once for each of its tiles. */
const withoutRepeats = (items: Record<string, unknown>[]) => {
  const seen = new Set<unknown>();
  return items.filter(({ _id }) => !seen.has(_id) && seen.add(_id));
};

/** While a list shows the items in view, the store knows which those are. */
export const useVisibleItems = (map: RefObject<MapCommands | null>, isSecondMap: boolean) => {
  const isWanted = isDataManagementMode(useSelector(getMapOverlayRootMode)) && !isSecondMap;

  const update = useCallback(async () => {
    const commands = map.current;
    if (!isWanted || !commands) {
      return;
    }
    const { dispatch, getState } = store();
    const parts = getFreeParts(getState());
    const found = await Promise.all(parts.map((part) => commands.featuresInRect(part, OWN_ITEMS)));
    const items = withoutRepeats(found.flat().flatMap(({ properties }) => (properties ? [properties] : [])));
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
