/*
 * Draws the mark of a selected item in a square box of fixed size. The item's kind, if known,
 * supplies a mark, and the one key that mark carries decides which component renders it. The
 * result is memoised on the item's identity, so an item changed in place would keep its old mark.
 */
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { ItemMark } from '@/chart/selection/chartItem';
import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PlacesCategoryIcon } from '@/content/places/icons/PlacesCategoryIcon';
import { GorlinIcon, GorlinIcons } from '@/design';
import { ComputedIconFromMap } from './ComputedIconFromMap';

const SIDE = 24;

const Mark = (mark: ItemMark) => {
  if ('icon' in mark) {
    return <GorlinIcon name={mark.icon} size={SIDE} />;
  }
  if ('symbols' in mark) {
    return <ComputedIconFromMap icons={mark.symbols} />;
  }
  if ('category' in mark) {
    const { category, color } = mark;
    return (
      <PlacesCategoryIcon categoryId={category} colorId={color} size={18} containerStyle={styles.placeIcon} />
    );
  }
  // What remains is a picture, turned clockwise by its heading in degrees; without a heading it
  // stays upright. An undefined picture leaves the box empty and does not bring back the cursor.
  const { picture, heading = 0 } = mark;
  return picture === undefined ? null : (
    <Image
      source={picture}
      resizeMode="contain"
      style={[styles.picture, { transform: [{ rotate: `${heading}deg` }] }]}
    />
  );
};

const CURSOR: ItemMark = { icon: GorlinIcons.Cursor };

/** Tells at a glance what an item is. */
export const SpecialMark = memo(function SpecialMark({ selectedItem }: { selectedItem: SelectedItem }) {
  // The cursor steps in when the kind is unknown, has no mark function, or that function returns
  // nothing.
  const mark = chartItemOf(selectedItem)?.mark?.(selectedItem) ?? CURSOR;
  return (
    <View style={styles.box}>
      <Mark {...mark} />
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    width: SIDE,
    height: SIDE,
    alignItems: 'center',
    alignSelf: 'flex-start',
    justifyContent: 'center',
  },
  picture: { width: SIDE, height: '100%' },
  placeIcon: { width: SIDE, height: '100%', borderRadius: SIDE },
});
