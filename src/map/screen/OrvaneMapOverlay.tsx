import { memo, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { logWarning } from '@/app/liveLog/liveLog';
import { useAppDispatch } from '@/app/store/hooks';
import { toggleMapOverlayLayerSelectorVisible } from '../overlay/overlayActions';
import { getMapOverlayIsLayerSelectorVisible } from '../overlay/overlayState';
import { BottomSheetContainer } from '../sheet/BottomSheetContainer';

/** Where the selector of the chart's layers will be. Left open, it would only hide the controls around the chart. */
const LayerSelector = () => {
  const dispatch = useAppDispatch();
  const isOpen = useSelector(getMapOverlayIsLayerSelectorVisible);
  useEffect(() => {
    if (isOpen) {
      logWarning("The selector of the chart's layers isn't built yet");
      dispatch(toggleMapOverlayLayerSelectorVisible());
    }
  }, [dispatch, isOpen]);
  return null;
};

/** What lies over the chart. It draws by itself. */
export const OrvaneMapOverlay = memo(function OrvaneMapOverlay() {
  return (
    <>
      <BottomSheetContainer />
      <LayerSelector />
    </>
  );
});
