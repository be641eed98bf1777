import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { onBack } from './routePointActions';

export const EditLocationSBCBottomSheetCoordinatesLeftIcon = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      onPress={() => dispatch(onBack())}
    />
  );
};
