import { StyleSheet, View } from 'react-native';
import type { Size } from '@/chart/camera/viewport';
import { getColor } from '@/chart/mapColors';
import { GorlinText, TextVariant } from '@/design';
import type { Coordinates } from '@/measures/geodesy';
import { computePlaceIconColor, isZorvikPlaceCategory } from '../../places/icons/deviceIcons';
import { PlacesCategoryIcon } from '../../places/icons/PlacesCategoryIcon';
import type { Place } from '../../places/place';

const ICON = 18;
const GLYPH = 14;
const LINE = 16;
/** Between an icon and its name. */
const GAP = 3;
/** Points that a letter is wide, more or less. */
const LETTER = 6.5;

interface Props extends Size {
  places: readonly Place[];
  pointOf: (position: Coordinates) => { x: number; y: number };
}

/** Where the icons lie, and from where to where their names go: to the side on which there is more room. */
const layOut = ({ places, pointOf, width, height }: Props) => {
  const taken: { from: number; to: number; y: number }[] = [];
  return places.flatMap((place) => {
    const { x, y } = place.geometry ? pointOf(place.geometry.coordinates) : { x: -1, y: -1 };
    if (x < 0 || x > width || y < 0 || y > height) {
      return [];
    }
    const isBefore = x > width / 2;
    const edge = ICON / 2 + GAP;
    const room = (isBefore ? x : width - x) - edge;
    const length = Math.min(room, (place.title?.length ?? 0) * LETTER);
    const from = isBefore ? x - edge - length : x + edge;
    const name = { from, to: from + length, y };
    // Where a name would run into another one, the icon stays alone, as on the chart.
    const isFree = taken.every(
      (other) => Math.abs(other.y - y) >= LINE || other.from > name.to || other.to < name.from,
    );
    if (isFree) {
      taken.push(name);
    }
    return {
      place,
      x,
      y,
      room: isFree ? room : 0,
      side: isBefore ? { right: width - x + edge } : { left: x + edge },
    };
  });
};

/** The symbols of chartplotters stand on a disc; the other pictures bring one. */
const Icon = ({ categoryId, colorId }: { categoryId?: string; colorId?: number }) =>
  isZorvikPlaceCategory(categoryId) ? (
    <View style={[styles.disc, { backgroundColor: computePlaceIconColor(categoryId, colorId, true) }]}>
      <PlacesCategoryIcon categoryId={categoryId} size={GLYPH} iconColor="#fff" />
    </View>
  ) : (
    <PlacesCategoryIcon categoryId={categoryId} colorId={colorId} size={ICON} />
  );

/** Places in a small picture of the chart, with their names. */
export const PlaceMarks = (props: Props) =>
  layOut(props).map(({ place: { _id, title, category_id, color_id }, x, y, room, side }) => (
    <View key={_id} style={styles.all}>
      <View accessibilityLabel={title} style={[styles.icon, { left: x - ICON / 2, top: y - ICON / 2 }]}>
        <Icon categoryId={category_id} colorId={color_id} />
      </View>
      {room > 0 ? (
        <GorlinText
          variant={TextVariant.Label2}
          numberOfLines={1}
          style={[styles.name, side, { top: y - LINE / 2, maxWidth: room }]}
        >
          {title}
        </GorlinText>
      ) : null}
    </View>
  ));

const styles = StyleSheet.create({
  all: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  icon: { position: 'absolute' },
  disc: {
    width: ICON,
    height: ICON,
    borderRadius: ICON / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  name: {
    position: 'absolute',
    lineHeight: LINE,
    color: getColor('LAND_LABEL'),
    textShadowColor: getColor('LAND_LABEL_HALO'),
    textShadowRadius: 2,
  },
});
