import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { GorlinIconButton, GorlinIcons } from '@/design';
import { navigateBackToSearchScreen } from '@/map/overlay/overlayActions';
import { CoordinatesHeader } from '../places/coordinateEntry/CoordinatesHeader';
import { CoordinatesSearchTopControls as ids } from '../places/coordinateEntry/coordinateTestIds';
import { getAreSearchedCoordinatesComplete } from './searchByCoordinatesState';
import { submitSearchedCoordinates } from './submitSearchedCoordinates';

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
