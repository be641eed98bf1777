import { BottomSheetFlatList, type BottomSheetFlatListMethods } from '@gorhom/bottom-sheet';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, type ViewToken } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsMapMovedByHand, getMapVisibleItems } from '@/chart/camera/mapSelectors';
import { getIsBinOpen, getMapOverlayParams, getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { keyOf } from '@/core/outbox/itemEdits';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  GorlinButton,
  GorlinCheckbox,
  GorlinCircularProgress,
  GorlinCircularProgressSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinSection,
  GorlinTabs,
  GorlinText,
  SkeletonPlaceholderAnimation,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { FOR_FINGERS } from '@/design/touch/holdsControls';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { i18n, t } from '@/i18n/texts';
import {
  applyPrimaryFilter,
  clearFilters,
  type FilteringEntity,
  getFilters,
  getPrimaryFiltering,
} from '../filtering/filteringState';
import { DataManagementListItem } from './DataManagementListItem';
import { getListElements, getOffsets, type ListElement, TITLE_HEIGHT } from './listElements';
import { LISTS, type ListRow } from './lists';
import { Filtering, LIST_TEST_ID } from './listTestIds';
import { isHideInMapRootMode, isShareRootMode } from './openedList';
import { handleOnScroll } from './scrolling';
import { getTicked, isChartMovedByTick, tickAll, tickHidden } from './ticks';

interface ListProps {
  entity: FilteringEntity;
}
interface RowsProps extends ListProps {
  items: readonly ListRow[];
}

/** Whose items are listed. A tab that has gone gives way to the last one that is left. */
const Tabs = ({ entity }: ListProps) => {
  const dispatch = useAppDispatch();
  const active = useSelector(getPrimaryFiltering(entity));
  const isBin = useSelector(getIsBinOpen);
  const { privatePrimaryFilterOnly, privateAndSharedPrimaryFiltersOnly } = useSelector(getMapOverlayParams);
  const getTabs = useMemo(
    () =>
      LISTS[entity].makeTabs(i18n, isBin, {
        privatePrimaryFilterOnly: privatePrimaryFilterOnly === true,
        privateAndSharedPrimaryFiltersOnly: privateAndSharedPrimaryFiltersOnly === true,
      }),
    [entity, isBin, privatePrimaryFilterOnly, privateAndSharedPrimaryFiltersOnly],
  );
  const tabs = useSelector(getTabs);
  const index = tabs.findIndex(({ itemType }) => itemType === active);
  const last = tabs.at(-1)?.itemType;
  useEffect(() => {
    if (index < 0 && last) {
      dispatch(applyPrimaryFilter(last, entity));
    }
  }, [dispatch, index, last, entity]);

  return tabs.length > 1 ? (
    <GorlinTabs
      items={tabs.map(({ name }) => name)}
      selectedIndex={Math.max(index, 0)}
      onChange={(pressed) => {
        const { itemType } = tabs[pressed] ?? {};
        if (itemType) {
          dispatch(applyPrimaryFilter(itemType, entity));
        }
      }}
    />
  ) : null;
};

const SelectAll = ({ items }: Pick<RowsProps, 'items'>) => {
  const dispatch = useAppDispatch();
  const { isManageModeEnabled } = useSelector(getMapOverlayParams);
  const isSharing = useSelector(isShareRootMode);
  const ticked = useSelector(getTicked);
  const isAll = items.every((row) => ticked.has(keyOf(row)));
  const press = () => dispatch(tickAll(items, !isAll));
  return isManageModeEnabled === true && !isSharing && items.length > 1 ? (
    <TouchSurface {...FOR_FINGERS} style={styles.selectAll} onPress={press}>
      <GorlinCheckbox value={isAll} text={t('data_management_select_all')} onPress={press} />
    </TouchSurface>
  ) : null;
};

const ActiveFilters = ({ entity }: ListProps) => {
  const dispatch = useAppDispatch();
  const filters = useSelector(getFilters(entity));
  const isBin = useSelector(getIsBinOpen);
  return filters.length > 0 && !isBin ? (
    <View style={styles.filters}>
      <View style={styles.filterTexts}>
        <GorlinText variant={TextVariant.BodyMedium}>{t('data_management_filters')}</GorlinText>
        <GorlinText variant={TextVariant.Label1Regular} testID={Filtering.FILTERING_TEXT}>
          {filters.map(({ option }) => i18n.lookUp(option)).join(', ')}
        </GorlinText>
      </View>
      <GorlinButton
        text={t('clear')}
        mode={ButtonMode.Text}
        testID={Filtering.CLEAR_BUTTON}
        onPress={() => dispatch(clearFilters(entity))}
      />
    </View>
  ) : null;
};

const Skeleton = () => (
  <SkeletonPlaceholderAnimation>
    <View style={styles.skeleton}>
      <View style={styles.skeletonIcon} />
      <View style={styles.skeletonTexts}>
        <View style={styles.skeletonTitle} />
        <View style={styles.skeletonSubtitle} />
      </View>
    </View>
  </SkeletonPlaceholderAnimation>
);

const AlphabeticalOrder = ({ entity }: ListProps) => {
  const dispatch = useAppDispatch();
  const sorting = useSelector(LISTS[entity].sorting);
  return (
    <View style={styles.alphabet}>
      <GorlinText variant={TextVariant.Separator}>{sorting.isReverse ? 'Z - A' : 'A - Z'}</GorlinText>
      <GorlinIconButton
        iconName={GorlinIcons.Switch}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('data_management_sort')}
        onPress={() => dispatch(LISTS[entity].applySorting({ ...sorting, isReverse: !sorting.isReverse }))}
      />
    </View>
  );
};

const Empty = ({ entity }: ListProps) => {
  const isFiltered = useSelector(getFilters(entity)).length > 0;
  const isBin = useSelector(getIsBinOpen);
  const [caption, tip] = isFiltered
    ? (['no_filtering_caption', 'no_filtering_tip'] as const)
    : LISTS[entity].emptyTexts;
  return (
    <View style={styles.empty}>
      <GorlinText variant={TextVariant.Subtitle1Semibold} style={styles.centred}>
        {t(caption)}
      </GorlinText>
      {isBin ? null : (
        <GorlinText variant={TextVariant.BodyRegular} style={styles.centred}>
          {t(tip)}
        </GorlinText>
      )}
    </View>
  );
};

const Busy = ({ turns = true }) => (
  <View style={styles.busy}>
    <GorlinCircularProgress loop={turns} size={GorlinCircularProgressSize.Small} />
  </View>
);

const Element = ({ entity, element }: ListProps & { element: ListElement }) => {
  const isAlphabetical = useSelector(LISTS[entity].sorting).type === 'ALPHABETICALLY';
  switch (element.kind) {
    case 'current view':
      return <GorlinSection title={t('current_view')} style={styles.section} />;
    case 'moving':
      return <Skeleton />;
    case 'alphabet':
      return <AlphabeticalOrder entity={entity} />;
    default:
      return (
        <DataManagementListItem
          item={element.item}
          isSortingAlphabetically={isAlphabetical}
          isCurrentViewActive={element.isCurrentViewActive}
        />
      );
  }
};

/** The elements of a list, made anew only when something of them changes. */
const useElements = (entity: FilteringEntity, items: readonly ListRow[]) => {
  const inView = useSelector(getMapVisibleItems);
  // A chart that follows the boat, or goes where it was sent, leaves the rows until others are known.
  const isMoving = useSelector(getIsMapMovedByHand);
  // A tick sends the chart to its item. Until somebody else moves that, the rows stay where the finger finds them.
  const isHeld = useSelector(isChartMovedByTick);
  const [held, setHeld] = useState(inView);
  if (!isHeld && held !== inView) {
    setHeld(inView);
  }
  const visible = isHeld ? held : inView;
  const isAlphabetical = useSelector(LISTS[entity].sorting).type === 'ALPHABETICALLY';
  const isMapMoving = isMoving && visible.length > 0;
  return useMemo(() => {
    const visibleIds = new Set(visible.map(({ _id }) => _id));
    const elements = getListElements({ items, visibleIds, isMapMoving, isAlphabetical });
    return { elements, offsets: getOffsets(elements) };
  }, [items, visible, isMapMoving, isAlphabetical]);
};

/** So many rows are drawn at first, and in each step after that. */
const BATCH = 20;
const HALF_VISIBLE = { itemVisiblePercentThreshold: 50 };
/** The list passes it on, though its types don't say so. */
const SCROLLING: object = { onScroll: handleOnScroll };

/** The places, routes or tracks of the user, in whatever step of the list is open. */
const DataManagementList = ({ entity }: ListProps) => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const items = useSelector(LISTS[entity].rows);
  const isLoading = useSelector(LISTS[entity].isLoading) && items.length === 0;
  const { elements, offsets } = useElements(entity, items);
  const rootMode = useSelector(getMapOverlayRootMode);
  const isHiding = useSelector(isHideInMapRootMode);
  const list = useRef<BottomSheetFlatListMethods>(null);
  const [headHeight, setHeadHeight] = useState(0);
  const [isAtEnd, setIsAtEnd] = useState(false);
  const count = useRef(0);
  count.current = elements.length;
  const [noteSeen] = useState(() => ({ viewableItems }: { viewableItems: ViewToken[] }) => {
    setIsAtEnd((viewableItems.at(-1)?.index ?? 0) >= count.current - 1);
  });

  useEffect(() => {
    dispatch(LISTS[entity].fetch());
  }, [dispatch, entity]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each step of the list begins at its top
  useEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [rootMode]);

  useEffect(() => {
    if (isHiding) {
      dispatch(tickHidden(items));
    }
  }, [dispatch, isHiding, items]);

  return (
    <BottomSheetFlatList
      ref={list}
      {...SCROLLING}
      testID={LIST_TEST_ID}
      style={{ backgroundColor: surface }}
      contentContainerStyle={styles.rows}
      data={elements}
      keyExtractor={({ key }) => key}
      getItemLayout={(_elements, index) => ({
        index,
        length: elements[index]?.height ?? 0,
        offset: headHeight + (offsets[index] ?? 0),
      })}
      renderItem={({ item }) => <Element entity={entity} element={item} />}
      initialNumToRender={BATCH}
      maxToRenderPerBatch={BATCH}
      removeClippedSubviews
      viewabilityConfig={HALF_VISIBLE}
      onViewableItemsChanged={noteSeen}
      ListHeaderComponent={
        isLoading ? null : (
          <View onLayout={({ nativeEvent }) => setHeadHeight(nativeEvent.layout.height)}>
            <Tabs entity={entity} />
            <SelectAll items={items} />
            <ActiveFilters entity={entity} />
          </View>
        )
      }
      ListEmptyComponent={isLoading ? <Busy /> : <Empty entity={entity} />}
      ListFooterComponent={
        // It stands still: nearly always out of sight, it would cost as much as all else by turning.
        items.length > BATCH && !isAtEnd ? <Busy turns={false} /> : null
      }
    />
  );
};
export default DataManagementList;

const styles = StyleSheet.create({
  // The last rows can be scrolled clear of the buttons over the list.
  rows: { paddingBottom: 106 },
  section: { height: TITLE_HEIGHT },
  selectAll: { flexDirection: 'row', alignItems: 'center', height: 56, paddingHorizontal: 16 },
  filters: { flexDirection: 'row', alignItems: 'center', paddingVertical: 8, paddingLeft: 16 },
  filterTexts: { flex: 1 },
  alphabet: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: TITLE_HEIGHT,
    paddingLeft: 16,
  },
  skeleton: { flexDirection: 'row', alignItems: 'center', height: 64, paddingHorizontal: 16 },
  skeletonIcon: { width: 38, height: 38, borderRadius: 19, marginRight: 18 },
  skeletonTexts: { flex: 1, gap: 8 },
  skeletonTitle: { width: '60%', height: 14, borderRadius: 4 },
  skeletonSubtitle: { width: '35%', height: 12, borderRadius: 4 },
  empty: { alignItems: 'center', gap: 8, paddingHorizontal: 32, paddingTop: 32 },
  centred: { textAlign: 'center' },
  busy: { alignItems: 'center', paddingVertical: 24 },
});
