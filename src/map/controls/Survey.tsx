import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { LiesOverScreens } from '@/design/modal/ModalWindow';
import { setNPSScoreValue } from '@/settings/rating/nps';
import { closeNPSDialog, getIsNPSDialogOpen } from '@/settings/rating/npsState';
import { NpsPopup } from './NpsPopup';

/**
 * The question that takes the place of the controls below the chart. It comes by itself, perhaps while a menu is open, so
 * it is drawn over the screens, and not where they make room for it.
 */
export const Survey = () => {
  const dispatch = useAppDispatch();
  return (
    <LiesOverScreens.Provider value>
      <NpsPopup
        isDialogOpen={useSelector(getIsNPSDialogOpen)}
        onIconPress={(score) => dispatch(setNPSScoreValue(score))}
        onClose={() => dispatch(closeNPSDialog())}
      />
    </LiesOverScreens.Provider>
  );
};
