/*
 * Shows the members of one group of neighbours as cards, of which at most one object is open at a
 * time. The group is found by its key among the same groups that the list of nearby items is made
 * of. NearbyItemsInspector holds the open neighbour in its own state and sends the same one to the
 * store to be highlighted, while the cards just report presses. An open card adds an action bar,
 * whose callbacks select or preselect the neighbour through the store.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useNameOf } from '@/chart/selection/itemName';
import { getNearbyFeatureLabels } from '@/chart/selection/knownItems';
import { CHART_OBJECT_TYPES } from '@/chart/selection/selectedItem';
import { selectItemToHighlight } from '@/chart/selection/selectionActions';
import {
  getSelectionChartFeaturesAround,
  getSelectionFeaturesAround,
} from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { ActionBar } from './ActionBar';
import { neighbourSubtitleOf } from './itemTexts';
import { type Neighbour, preselectNeighbour, selectNeighbour, useNeighbour } from './neighbour';
import { SpecialMark } from './SpecialMark';

/**
 * The card does not know whether others are open; the list decides that and passes it in.
 */
interface Props {
  neighbour: Neighbour;
  isExpanded: boolean;
  /**
   * Gets back the very object that was passed in as neighbour, not the completed item, because the
   * list compares by identity.
   */
  onPress: (neighbour: Neighbour) => void;
}

/** One of a group of neighbours, with what can be done with it once it is pressed. */
export const NearbyCardWithActionBar = ({ neighbour, isExpanded, onPress }: Props) => {
  const dispatch = useAppDispatch();
  const { UI1Default, UI1Pressed } = useGorlinTheme().theme.gorlinChips;
  // The action bar and the texts work on this completed item, whereas the press below reports the
  // neighbour itself.
  const item = useNeighbour(neighbour);
  const name = useNameOf()(item);
  // A chart object is titled by its description in place of the name, which is worked out in
  // either case since it comes from a hook.
  const isChartObject = item.item_type === CHART_OBJECT_TYPES.CHART_OBJECT;
  const subtitle = neighbourSubtitleOf(item);
  return (
    <View style={[styles.card, { backgroundColor: UI1Default.surface }]}>
      <GorlinRipple
        aria-expanded={isExpanded}
        borderRadius={0}
        rippleColor={UI1Pressed.surface}
        style={styles.row}
        onPress={() => onPress(neighbour)}
      >
        <View>
          <SpecialMark selectedItem={item} />
        </View>
        <View style={styles.texts}>
          <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1}>
            {isChartObject ? item.description : name}
          </GorlinText>
          {subtitle ? (
            <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn} numberOfLines={1}>
              {subtitle}
            </GorlinText>
          ) : null}
        </View>
      </GorlinRipple>
      {isExpanded ? (
        <ActionBar
          selectedItem={item}
          isNearbyMode
          selectFeature={(selected) => dispatch(selectNeighbour(selected))}
          preselectSelectedItem={() => dispatch(preselectNeighbour(item))}
        />
      ) : null}
    </View>
  );
};

/**
 * The row has a least height, not a fixed one, so it can grow with its content.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingHorizontal: 16 },
  texts: { flex: 1 },
});

/** Tells neighbours apart by whatever they are known by. */
const keyOf = (neighbour: Neighbour, index: number) => {
  // Neighbours without properties, or with empty ones, end up with an empty object, so all three
  // ids are undefined and the index is used.
  const { _id, navily_id, tide_id } = ('properties' in neighbour && neighbour.properties) || {};
  // The first id that is neither null nor undefined wins, so an id of 0 still counts. A neighbour
  // with just a tide_id of 7 gets "7"; the third in the list without any id gets "2".
  return String(_id ?? navily_id ?? tide_id ?? index);
};

/** All neighbours of one kind. The one that is open is pointed at on the chart. */
export const NearbyItemsInspector = ({ group }: { group: string }) => {
  const dispatch = useAppDispatch();
  const around = useSelector(getSelectionFeaturesAround);
  const chartObjects = useSelector(getSelectionChartFeaturesAround);
  // Holds the object itself, not its key. A card counts as open as long as the list contains this
  // same object.
  const [open, setOpen] = useState<Neighbour>();
  // A key that matches no group gives an empty list, and nothing is drawn.
  const neighbours: Neighbour[] =
    getNearbyFeatureLabels(around, chartObjects).find(({ key }) => key === group)?.items ?? [];

  // Clears a highlight left from before, since no card is open at the start. The store's dispatch
  // stays the same between renders, so this does not run again and wipe the highlight of an opened
  // card.
  useEffect(() => {
    dispatch(selectItemToHighlight(null));
  }, [dispatch]);

  const toggle = (pressed: Neighbour) => {
    // Pressing A opens A, pressing B then closes A and opens B, and pressing B again closes it and
    // leaves none open. State and highlight are both set from this one value, so they move
    // together; the state says undefined for none, the store null.
    const next = pressed === open ? undefined : pressed;
    setOpen(next);
    dispatch(selectItemToHighlight(next ?? null));
  };
  return neighbours.map((neighbour, index) => (
    <NearbyCardWithActionBar
      key={keyOf(neighbour, index)}
      neighbour={neighbour}
      isExpanded={neighbour === open}
      onPress={toggle}
    />
  ));
};
