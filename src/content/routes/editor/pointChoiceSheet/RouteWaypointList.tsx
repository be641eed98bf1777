import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { type ReactElement, useMemo, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useNameOf } from '@/chart/selection/itemName';
import { getItemVisibility } from '@/core/items/itemVisibility';
import { getPlaceSummaryParams } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinMenu,
  GorlinText,
  ListItemSize,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { getPlaceSorting } from '../../../items/sorting/sortingState';
import type { SortingSetting } from '../../../items/sorting/sortingTypes';
import { PlacesCategoryIcon } from '../../../places/icons/PlacesCategoryIcon';
import { getSortedPlacesWithLabels } from '../../../places/placeLists';

interface Props {
  selectedRoutePointName: string | undefined;
  onSorting: () => void;
  onHideInMap: () => void;
  onWaypointSelect: (coordinates: Coordinates, title: string | undefined) => void;
  listHeaderComponent: ReactElement;
  onScroll: (offset: number) => void;
}

const getListedPlaces = (state: RootState) =>
  getSortedPlacesWithLabels(state, i18n, getPlaceSummaryParams(state));

const SORTING_LABELS = {
  ALPHABETICALLY: 'sorting_option_alphabetically',
  DISTANCE: 'sorting_option_distance',
  CATEGORY: 'sorting_option_category',
  TIME: 'sorting_option_time',
  GAZETTEER: 'sorting_option_gazetteer',
  LENGTH: 'sorting_option_length',
} as const;
/** How the sorting is called where it is chosen. */
export const mapTypeToSortingOption = (type: SortingSetting['type']) => SORTING_LABELS[type];

const Band = ({ onSorting, onHideInMap }: Pick<Props, 'onSorting' | 'onHideInMap'>) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const sorting = t(mapTypeToSortingOption(useSelector(getPlaceSorting).type));
  return (
    <View style={styles.band}>
      <GorlinText variant={TextVariant.Separator} color={subOn} numberOfLines={1} style={styles.bandText}>
        {`${t('waypoints').toUpperCase()} (${sorting})`}
      </GorlinText>
      <GorlinMenu
        isVisible={isMenuOpen}
        onRequestClose={() => setIsMenuOpen(false)}
        items={[
          { title: t('sort_by'), onPress: onSorting },
          { title: t('hide_in_map'), onPress: onHideInMap },
        ]}
        AnchorElement={
          <GorlinIconButton
            iconName={GorlinIcons.Utility}
            mode={ButtonMode.Text}
            color={ButtonColor.UI1}
            accessibilityLabel={t('more')}
            onPress={() => setIsMenuOpen(true)}
          />
        }
      />
    </View>
  );
};

/** The user's places, each name once. */
export const RouteWaypointList = ({
  selectedRoutePointName,
  onSorting,
  onHideInMap,
  onWaypointSelect,
  listHeaderComponent,
  onScroll,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Base;
  const places = useSelector(getListedPlaces);
  const callPlace = useNameOf();
  const shown = useMemo(() => {
    const titles = new Set<string | undefined>();
    return places.filter(({ title, geometry }) => {
      const isNew = !(title?.trim() && titles.has(title)) && geometry !== undefined;
      titles.add(title);
      return isNew;
    });
  }, [places]);
  /** The list passes it on, though its types don't say so. */
  const scrolling: object = {
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      onScroll(nativeEvent.contentOffset.y),
  };
  return (
    <BottomSheetFlatList
      {...scrolling}
      data={shown}
      keyExtractor={({ _id, client_id }, index) => client_id ?? _id ?? String(index)}
      removeClippedSubviews
      ListHeaderComponent={
        <>
          {listHeaderComponent}
          <Band onSorting={onSorting} onHideInMap={onHideInMap} />
        </>
      }
      ItemSeparatorComponent={() => <View style={[styles.separator, { backgroundColor: surface }]} />}
      ListFooterComponent={<View style={styles.footer} />}
      renderItem={({ item }) => (
        <GorlinListItem
          size={ListItemSize.Medium}
          selectedVariant={
            item.title !== undefined && item.title === selectedRoutePointName ? 'info' : undefined
          }
          leftComponent={<PlacesCategoryIcon categoryId={item.category_id} colorId={item.color_id} />}
          middleComponent={<GorlinListItemMiddle title={callPlace(item)} subtitle={item.summary} />}
          rightComponent={
            getItemVisibility(item) ? undefined : <GorlinIcon name={GorlinIcons.VisibilityOff} size={24} />
          }
          onPress={() => item.geometry && onWaypointSelect(item.geometry.coordinates, item.title)}
        />
      )}
    />
  );
};

const styles = StyleSheet.create({
  band: { flexDirection: 'row', alignItems: 'center', height: 48, paddingLeft: 16 },
  bandText: { flex: 1 },
  separator: { height: 4 },
  // Clear of the button over the list.
  footer: { height: 90 },
});
