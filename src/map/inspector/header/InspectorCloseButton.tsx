import { useAppDispatch } from '@/app/store/hooks';
import type { AppThunk } from '@/app/store/types';
import { t } from '@/app/texts';
import { onClose } from '@/content/dataManagement/closeList';
import { isDataManagementRootModeStack } from '@/content/dataManagement/listModes';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { setMapOverlayRootMode } from '@/map/overlay/overlayState';
import { ROOT_MODE } from '@/map/overlay/rootModes';
import { clearSelection } from '@/map/selection/selectionActions';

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
