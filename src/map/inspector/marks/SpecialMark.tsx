import boatRadarMoving from '@assets/mapImages/boat_radar_moving.png';
import boatRadarStill from '@assets/mapImages/boat_radar_still.png';
import { memo, type ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { MiniInspectorSelectionType as Kind } from '@/chart/selection/featureKinds';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_CATEGORIES_ICONS } from '@/content/places/icons/categoryPictures';
import { PlacesCategoryIcon } from '@/content/places/icons/PlacesCategoryIcon';
import { GorlinIcon, GorlinIcons, type GorlinIconsType } from '@/design';
import { isNumeric } from '@/measures/validators';
import { contentKindOf } from '../contentKind';
import { ComputedIconFromMap } from './ComputedIconFromMap';

const SIDE = 24;

const glyph = (name: GorlinIconsType) => () => <GorlinIcon name={name} size={SIDE} />;
const cursor = glyph(GorlinIcons.Cursor);

const vessel = (picture: number, heading = 0) => (
  <Image
    source={picture}
    resizeMode="contain"
    style={[styles.picture, { transform: [{ rotate: `${heading}deg` }] }]}
  />
);

const MARKS: Partial<Record<Kind, (item: SelectedItem) => ReactNode>> = {
  [Kind.Place]: ({ category_id, color_id }) => (
    <PlacesCategoryIcon
      categoryId={category_id}
      colorId={color_id}
      size={18}
      containerStyle={styles.placeIcon}
    />
  ),
  [Kind.PublicPlace]: ({ category_id = '' }) => {
    const picture = PLACE_CATEGORIES_ICONS[category_id];
    return picture === undefined ? null : (
      <Image source={picture} resizeMode="contain" style={styles.picture} />
    );
  },
  [Kind.HomeHarbor]: glyph(GorlinIcons.Home),
  [Kind.Route]: glyph(GorlinIcons.Routes),
  [Kind.Track]: glyph(GorlinIcons.Tracks),
  [Kind.VesselMoving]: ({ heading }) => vessel(boatRadarMoving, isNumeric(heading) ? heading : 0),
  [Kind.VesselStill]: () => vessel(boatRadarStill),
  [Kind.Metadata]: ({ icons = [] }) => (icons.length > 0 ? <ComputedIconFromMap icons={icons} /> : cursor()),
  [Kind.TideStation]: ({ iconName }) => (
    <ComputedIconFromMap icons={[{ ic_name: iconName, ic_off_x: 0, ic_off_y: 0 }]} />
  ),
};

/** Tells at a glance what an item is. */
export const SpecialMark = memo(function SpecialMark({ selectedItem }: { selectedItem: SelectedItem }) {
  const draw = MARKS[contentKindOf(selectedItem) ?? Kind.PinnedLocation] ?? cursor;
  return <View style={styles.box}>{draw(selectedItem)}</View>;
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
