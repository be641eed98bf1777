import { useSelector } from 'react-redux';
import { getAreSearchedCoordinatesComplete } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { CoordinatesHeader } from '../places/coordinateEntry/CoordinatesHeader';
import { CoordinatesSearchTopControls as ids } from '../places/coordinateEntry/coordinateTestIds';
import { navigateBackToSearchScreen, submitSearchedCoordinates } from './searchedCoordinates';

export const CoordinatesSearchTopControls = () => {
  const dispatch = useAppDispatch();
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
