/*
 * Puts a back button and a tick above the coordinate search. Both only dispatch: the position
 * itself stays in the store, and submitting takes no argument from here.
 */
import { useSelector } from 'react-redux';
import { CoordinatesHeader } from '@/chart/coordinateSearch/CoordinatesHeader';
import { CoordinatesSearchTopControls as ids } from '@/chart/coordinateSearch/coordinateTestIds';
import { getAreSearchedCoordinatesComplete } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { navigateBackToSearchScreen, submitSearchedCoordinates } from './searchedCoordinates';

export const CoordinatesSearchTopControls = () => {
  const dispatch = useAppDispatch();
  // Keeps the tick disabled until the store calls the coordinates complete, so a position with a
  // missing half can't be submitted by this button.
  const isComplete = useSelector(getAreSearchedCoordinatesComplete);
  return (
    <CoordinatesHeader onBack={() => dispatch(navigateBackToSearchScreen(true))} backTestID={ids.BACK_BUTTON}>
      <GorlinIconButton
        iconName={GorlinIcons.Tick}
        shadowElevation="E3"
        disabled={!isComplete}
        accessibilityLabel={t('ok')}
        onPress={() => dispatch(submitSearchedCoordinates())}
        testID={ids.OK_BUTTON}
      />
    </CoordinatesHeader>
  );
};
