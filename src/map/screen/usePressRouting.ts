import { useCallback } from 'react';
import { Keyboard } from 'react-native';
import { logWarning } from '@/app/liveLog/liveLog';
import { store } from '@/app/store/holder';
import { getMapOverlayRootMode } from '../overlay/overlayState';
import { getSelectableFeatures } from '../selection/featureKinds';
import { toMapFeatures } from '../selection/mapFeatures';
import { selectItemRequest } from '../selection/selectionActions';
import type { MapPress } from '../view/usePresses';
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
