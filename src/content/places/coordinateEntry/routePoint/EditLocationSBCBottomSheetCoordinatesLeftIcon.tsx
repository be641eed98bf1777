/*
 * Draws the back arrow of the sheet for typing coordinates. It only sends the action for going
 * back; leaving the sheet is up to whoever handles that action.
 */
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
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
