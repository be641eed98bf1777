import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsAddButtonVisible } from '@/chart/modes/bottomSheetState';
import { onClose } from '@/chart/modes/listModes';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { ListPopups } from '@/ui/popups/ListPopups';
import { ScreenFooter } from '@/ui/screens/ScreenFooter';
import { DataManagementAddButton } from './DataManagementAddButton';
import { type ItemsControlsActionsKey, manageItems } from './manageItems';
import { LIST_STEPS } from './steps';
import { getTickedRows, saveHidden } from './ticks';

const carryOut =
  (key: ItemsControlsActionsKey): AppThunk =>
  (dispatch, getState) => {
    if (key === 'HideInMap') {
      dispatch(saveHidden());
    } else {
      dispatch(manageItems(key, getTickedRows(getState())));
    }
  };

/** Stands over the foot of a list. What was done there is told above it. */
export const DataManagementBottomBar = () => {
  const dispatch = useAppDispatch();
  const { action, actionKey } = LIST_STEPS[useSelector(getMapOverlayRootMode)] ?? {};
  const hasRoom = useSelector(getIsAddButtonVisible);
  if (!action || (!actionKey && !hasRoom)) {
    return null;
  }
  return (
    <View style={styles.bar}>
      {actionKey ? (
        <ScreenFooter
          containerStyle={styles.buttons}
          secondaryAction={() => onClose()}
          primaryLabel={t(action)}
          primaryAction={() => dispatch(carryOut(actionKey))}
        />
      ) : (
        <DataManagementAddButton text={action} />
      )}
      <ListPopups />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { pointerEvents: 'box-none' },
  // Phones hear no touch outside the bar, so that has to be as high as its buttons.
  buttons: { position: 'relative' },
});
