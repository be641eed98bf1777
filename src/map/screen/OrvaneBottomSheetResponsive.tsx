import { memo } from 'react';
import { useSelector } from 'react-redux';
import { toggleMapOverlayLayerSelectorVisible } from '@/chart/modes/overlayActions';
import { getMapOverlayIsLayerSelectorVisible } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import { BottomSheetContainer } from '../sheet/BottomSheetContainer';
import { OrvaneMapOverlay } from '../styleSelector/OrvaneMapOverlay';
import { OrvaneMapStyleSelector } from '../styleSelector/OrvaneMapStyleSelector';

const MapSettings = () => {
  const dispatch = useAppDispatch();
  return (
    <OrvaneMapOverlay
      showOverlay={useSelector(getMapOverlayIsLayerSelectorVisible)}
      onClosePress={() => dispatch(toggleMapOverlayLayerSelectorVisible())}
    >
      <OrvaneMapStyleSelector />
    </OrvaneMapOverlay>
  );
};

/** What lies over the chart. It draws by itself. */
export const OrvaneBottomSheetResponsive = memo(function OrvaneBottomSheetResponsive() {
  return (
    <>
      <BottomSheetContainer />
      <MapSettings />
    </>
  );
});
