import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getMapIsRegionChanging, getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { type SheetMoves, useBeginAtTop } from '@/chart/modes/sheetRow';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getIsLandscape } from '@/core/deviceState/screen';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n } from '@/i18n/texts';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { startHomeHarborSetupFlow } from './harborSearch';
import * as state from './homeHarborState';
import { SetHomeHarborCheckOutFlow } from './SetHomeHarborCheckOutFlow';
import { finalizeSetHomeHarborFlow } from './saveHomeHarbor';
import * as steps from './setupSteps';

/**
 * The marker stays in sight until it stands on the harbor; from then on the steps need the room. On its side a screen
 * has the sheet beside the marker, and no room for the first step on a low one.
 */
const LOW = 1;
const HIGH = 2;

export const SetHomeHarborBottomSheet = ({ moveBottomSheetToIndex, scrollContainerTo }: SheetMoves) => {
  const dispatch = useAppDispatch();
  const activeStep = useSelector(state.getHomeHarborActiveStep);
  const isLandscape = useSelector(getIsLandscape);
  useEffect(() => {
    // A screen that is turned moves its sheet, too: this comes after it.
    const timer = setTimeout(() => moveBottomSheetToIndex(activeStep === 0 && !isLandscape ? LOW : HIGH));
    return () => clearTimeout(timer);
  }, [moveBottomSheetToIndex, activeStep, isLandscape]);
  const isNewHarbor = useSelector(state.getIsNewHarbor);
  useBeginAtTop(scrollContainerTo, activeStep, isNewHarbor);
  const center = useSelector(getRawMapCameraCenter);
  return (
    <SetHomeHarborCheckOutFlow
      harbors={useSelector(state.getHarborsNearby)}
      homeHarbor={useSelector(state.getHomeHarbor)}
      activeStep={activeStep}
      isNewHarbor={isNewHarbor}
      isCompleted={useSelector(state.getIsHomeHarborStepsCompleted)}
      isOnline={useSelector(getIsInternetReachable) === true}
      isAtRest={!useSelector(getMapIsRegionChanging)}
      position={localizeCoordinatesUnit(center, useSelector(getCoordinatesUnitSetting), i18n)}
      // Whoever touches the first title beside its button goes on waiting for what they have asked.
      onStart={() => activeStep > 0 && dispatch(steps.resetToStart())}
      onStep={(step) => dispatch(state.setActiveStep(step))}
      onSearch={() => dispatch(startHomeHarborSetupFlow())}
      onHarbor={(harbor) => dispatch(steps.setHarborAndGoToConfirm(harbor))}
      onCategory={(category) => dispatch(steps.setCategoryAndGoToNameOfHarbor(category))}
      onAddNew={() => dispatch(steps.switchToTypeOfHarbor())}
      onName={(name) => dispatch(steps.setHomeHarborNameAndGoToConfirm(name))}
      onSave={() => dispatch(finalizeSetHomeHarborFlow())}
    />
  );
};
