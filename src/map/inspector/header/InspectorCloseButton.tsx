import { isDataManagementRootModeStack, onClose } from '@/chart/modes/listModes';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { clearSelection } from '@/chart/selection/selectionActions';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';

/** Closes the inspector, and with it the list that it was opened from. */
const closeInspector = (): AppThunk => (dispatch) => {
  if (isDataManagementRootModeStack()) {
    onClose(true);
    return;
  }
  dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
  dispatch(clearSelection());
};

export const InspectorCloseButton = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.Cross}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('close')}
      onPress={() => dispatch(closeInspector())}
    />
  );
};
