/*
 * Shows the cross that closes the place editor through leaveEditPlaceMode, which drops the edited
 * values from the store without saving them, so they are gone after the press.
 */
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { OrvanePlacesEdit } from '@/ui/testIds/places';
import { leaveEditPlaceMode } from './leaveEditPlaceMode';

export const PlacesEditMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Cross}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('close')}
      onPress={() => dispatch(leaveEditPlaceMode())}
      testID={OrvanePlacesEdit.BACK_BUTTON_EDIT_PLACE}
    />
  );
};
