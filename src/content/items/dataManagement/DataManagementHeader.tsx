import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { getMapVisibleItems } from '@/chart/camera/mapSelectors';
import { setMapVisibleItems } from '@/chart/camera/mapState';
import { onClose } from '@/chart/modes/listModes';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinMenu,
  TextVariant,
  TitleText,
} from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { getPrimaryFiltering } from '../filtering/filteringState';
import { getListItems, LISTS } from './lists';
import { isMyBinRootMode, resolveRootMode, showBin } from './openedList';

export const DataManagementHeaderTitle = ({ title }: { title: TextKey }) => (
  <TitleText variant={TextVariant.Header1} numberOfLines={1} style={styles.title}>
    {t(title)}
  </TitleText>
);

type Step =
  'SHARE' | 'EXPORT_AS_GPX' | 'DELETE' | 'MY_BIN' | 'RESTORE_FROM_BIN' | 'DELETE_FROM_BIN' | 'HIDE_IN_MAP';
type Entry = readonly [title: TextKey, lead: Step | 'DataManagementSortBy' | 'DataManagementFilter'];

const LIST_WORDS = { places: 'PLACES', routes: 'ROUTES', tracks: 'TRACKS' } as const;

/** Takes a step from the open list. Only the bin is there to look at: in the others something is ticked. */
const enter =
  (step: Step): AppThunk =>
  (dispatch, getState) => {
    const entity = resolveRootMode(getState());
    if (!entity) {
      return;
    }
    const isBin = step === 'MY_BIN';
    if (isBin) {
      dispatch(showBin(entity));
    }
    dispatch(
      setMapOverlayRootMode(ROOT_MODE[`${LIST_WORDS[entity]}_DATA_MANAGEMENT_${step}`], {
        isManageModeEnabled: !isBin,
        privatePrimaryFilterOnly: step === 'SHARE',
        privateAndSharedPrimaryFiltersOnly:
          entity === 'places' && (step === 'EXPORT_AS_GPX' || step === 'HIDE_IN_MAP'),
      }),
    );
  };

const BIN: Entry = ['my_bin', 'MY_BIN'];
const IN_BIN: Entry[] = [
  ['restore', 'RESTORE_FROM_BIN'],
  ['delete_from_bin', 'DELETE_FROM_BIN'],
];
const IN_LIST: Entry[] = [
  ['share', 'SHARE'],
  ['sort_by', 'DataManagementSortBy'],
  ['data_management_filters', 'DataManagementFilter'],
  ['data_management_export_as_gpx', 'EXPORT_AS_GPX'],
  ['delete', 'DELETE'],
  ['hide_in_map', 'HIDE_IN_MAP'],
];
/** What can't be done with items that aren't the user's own, by a part of their types. */
const MISSING: readonly (readonly [type: string, leads: readonly string[]])[] = [
  [PLACE_TYPES.PUBLIC_BOOKMARK, ['SHARE', 'EXPORT_AS_GPX', 'HIDE_IN_MAP']],
  ['SAVED_SHARE', ['SHARE']],
];

const entriesOf = (state: RootState, hasBin: boolean): Entry[] => {
  const entity = resolveRootMode(state);
  if (getListItems(state).length === 0) {
    return hasBin && !isMyBinRootMode(state) ? [BIN] : [];
  }
  if (isMyBinRootMode(state)) {
    return IN_BIN;
  }
  const shown = (entity && getPrimaryFiltering(entity)(state)) ?? '';
  const missing = MISSING.find(([type]) => shown.includes(type))?.[1] ?? [];
  const entries = IN_LIST.filter(([, lead]) => !missing.includes(lead));
  return hasBin ? [...entries.slice(0, -1), BIN, ...entries.slice(-1)] : entries;
};

const follow =
  ([, lead]: Entry): AppThunk =>
  (dispatch, getState) => {
    if (getMapVisibleItems(getState()).length > 0) {
      dispatch(setMapVisibleItems([]));
    }
    if (lead === 'DataManagementSortBy' || lead === 'DataManagementFilter') {
      navigationUtils.navigate(lead);
    } else {
      dispatch(enter(lead));
    }
  };

const hasItemsInBin = (state: RootState) => {
  const entity = resolveRootMode(state);
  return entity !== undefined && LISTS[entity].inBin(state).length > 0;
};

/** From the bin back to the list. */
export const BinBackButton = () => (
  <GorlinIconButton
    iconName={GorlinIcons.ChevronLeft}
    mode={ButtonMode.Text}
    color={ButtonColor.UI1}
    accessibilityLabel={t('back')}
    onPress={() => onClose()}
  />
);

/** What can be done with the list, and the way out of it. */
export const DataManagementHeaderRight = ({ hideMenuIcon = false }: { hideMenuIcon?: boolean }) => {
  const dispatch = useAppDispatch();
  // The cloud may take a moment to move something there. An emptied bin stays within reach until the list's next step.
  const isFilled = useSelector(hasItemsInBin);
  const [wasFilled, setWasFilled] = useState(isFilled);
  if (isFilled && !wasFilled) {
    setWasFilled(true);
  }
  const [isOpen, setIsOpen] = useState(false);
  const entries = useSelector((state: RootState) => entriesOf(state, wasFilled), shallowEqual);
  return (
    <View style={styles.right}>
      {!hideMenuIcon && entries.length > 0 ? (
        <GorlinMenu
          isVisible={isOpen}
          onRequestClose={() => setIsOpen(false)}
          items={entries.map((entry) => ({
            title: t(entry[0]),
            onPress: () => dispatch(follow(entry)),
          }))}
          AnchorElement={
            <GorlinIconButton
              iconName={GorlinIcons.Utility}
              mode={ButtonMode.Text}
              color={ButtonColor.UI1}
              accessibilityLabel={t('more')}
              onPress={() => setIsOpen(!isOpen)}
            />
          }
        />
      ) : null}
      <GorlinIconButton
        iconName={GorlinIcons.Cross}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('close')}
        onPress={() => onClose(true)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  title: { marginLeft: 16 },
  right: { flexDirection: 'row' },
});
