import { useCallback } from 'react';
import { Keyboard } from 'react-native';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getSelectableFeatures } from '@/chart/selection/featureKinds';
import { toMapFeatures } from '@/chart/selection/mapFeatures';
import { selectItemRequest } from '@/chart/selection/selectionActions';
import type { MapPress } from '@/chart/view/usePresses';
import { logWarning } from '@/core/liveLog/liveLog';
import { store } from '@/core/store/holder';
import { longPressRule, pressRule } from './pressRules';

/** Sends a press on the chart to whom it is meant for in the present mode. */
export const usePressRouting = () => {
  const route = useCallback(({ event, features }: MapPress, isLong: boolean) => {
    const { dispatch, getState } = store();
    const mode = getMapOverlayRootMode(getState());
    const rule = isLong ? longPressRule(mode) : pressRule(mode);
    if (rule === 'dismissKeyboard') {
      Keyboard.dismiss();
    } else if (rule === 'select') {
      const selectable = getSelectableFeatures(toMapFeatures(features));
      dispatch(selectItemRequest(event.geometry.coordinates, isLong, selectable));
    } else if (rule !== 'nothing') {
      logWarning("Automatic routing isn't built yet; the press on the chart has no effect");
    }
  }, []);
  const onPress = useCallback((press: MapPress) => route(press, false), [route]);
  const onLongPress = useCallback((press: MapPress) => route(press, true), [route]);
  return { onPress, onLongPress };
};
