import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { getAddButtonAnimationState, setAddButtonAnimationState } from '@/chart/modes/bottomSheetState';
import { isInitialDataManagementRootMode } from '@/chart/modes/listModes';
import { perRun, store } from '@/core/store/holder';

/** Points at either end of a list within which a hand may bounce. */
const EDGE = 30;

/** Of whichever list was scrolled last. */
const last = perRun(() => ({ offset: 0 }));

/** The button that adds an item gives way while the user goes down a list, and comes back on the way up. */
export const handleOnScroll = ({
  nativeEvent,
}: Pick<NativeSyntheticEvent<NativeScrollEvent>, 'nativeEvent'>) => {
  const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
  const { y } = contentOffset;
  const isNearEdge = y < EDGE || y >= contentSize.height - layoutMeasurement.height - EDGE;
  if (!isInitialDataManagementRootMode() || isNearEdge) {
    return;
  }
  const { dispatch, getState } = store();
  const state = y > last().offset ? 'hide' : 'show';
  if (getAddButtonAnimationState(getState()) !== state) {
    dispatch(setAddButtonAnimationState(state));
  }
  last().offset = y;
};
