import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapOverlayRootModeStack, popMapOverlayRootMode } from '@/chart/modes/overlayState';
import { isDataManagementMode, ROOT_MODE } from '@/chart/modes/rootModes';
import { clearSelection, setFeaturesAroundMode } from '@/chart/selection/selectionActions';
import { getFeaturesAroundMode, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { SpecialMark } from '../marks/SpecialMark';

/** A list or a search from which the item was opened. */
const cameFromList = (state: RootState) => {
  const previous = getMapOverlayRootModeStack(state).at(-2);
  return previous !== undefined && (previous === ROOT_MODE.CATEGORY_SEARCH || isDataManagementMode(previous));
};
const isBinOpen = (state: RootState) =>
  (getMapOverlayRootModeStack(state).at(-1) ?? '').includes('DATA_MANAGEMENT_MY_BIN');

/** From the neighbours to the item, or from the item to its list. Lists with a filter clear it here. */
const goBack = (): AppThunk => (dispatch, getState) => {
  if (getFeaturesAroundMode(getState())) {
    dispatch(setFeaturesAroundMode());
    return;
  }
  dispatch(popMapOverlayRootMode());
  dispatch(clearSelection());
};

/** What is inspected, or the way back to where it was chosen. */
export const InspectorHeaderIcon = () => {
  const dispatch = useAppDispatch();
  const item = useSelector(getSelectedItem);
  const isListing = Boolean(useSelector(getFeaturesAroundMode));
  const hasList = useSelector(cameFromList);
  const isInBin = useSelector(isBinOpen);
  if (!item && !isInBin) {
    return null;
  }
  if (isListing || hasList || !item) {
    return (
      <GorlinIconButton
        iconName={GorlinIcons.ChevronLeft}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('back')}
        onPress={() => dispatch(goBack())}
      />
    );
  }
  return (
    <View style={styles.mark}>
      <SpecialMark selectedItem={item} />
    </View>
  );
};

const styles = StyleSheet.create({ mark: { marginLeft: 16, marginRight: 12 } });
