import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { mapIsReady } from '@/chart/view/mapIsReady';
import { API } from '@/core/config';
import { devError } from '@/core/liveLog/developmentLog';
import { perRun } from '@/core/store/holder';
import { GorlinIcon, GorlinIcons, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import type { Position } from '@/measures/geodesy';
import { isNumeric } from '@/measures/validators';
import { platform } from '@/platform';
import { createTurns, type InTurn } from '@/platform/inTurn';
import { itemWidth } from '@/ui/paper/scroller/PaperScroller';

const ZOOM = 12;
/** As high as the highest card needs it. */
const HEIGHT = 185;
/** Milliseconds. Cards that fly by under a finger ask for nothing. */
const GLANCE = 150;

/** The chart's own style comes a moment after the first cards. */
const STARTING = 10_000;

interface Pictures {
  styleURL: string;
  drawn: Map<string, Promise<string | undefined>>;
  inTurn: InTurn;
}

/**
 * Of the present style alone: each change of the chart's settings gives it another address. The first map needs all
 * there is for itself.
 */
const shared = perRun(
  (): Pictures => ({ styleURL: '', drawn: new Map(), inTurn: createTurns(mapIsReady()) }),
);

const draw = (center: Position, styleURL: string) =>
  platform()
    .mapRenderer.drawSnapshot({ styleURL, width: itemWidth, height: HEIGHT, area: { center, zoom: ZOOM } })
    .catch((error) => {
      devError('The chart around a place could not be drawn', error);
      return undefined;
    });

/** Each picture is asked for once, also where it can't be drawn. */
const drawOnce = (center: Position, styleURL: string) => {
  const pictures = shared();
  if (pictures.styleURL !== styleURL) {
    Object.assign(pictures, { styleURL, drawn: new Map() });
  }
  const key = center.join();
  const picture =
    pictures.drawn.get(key) ??
    pictures.inTurn(async () => (pictures.styleURL === styleURL ? draw(center, styleURL) : undefined));
  pictures.drawn.set(key, picture);
  return picture;
};

interface Props {
  coordinates?: readonly number[];
  styleURL?: string;
}

/** The chart around a place, with the place in its middle. */
export const MapPlaceholder = ({ coordinates = [], styleURL }: Props) => {
  const { theme } = useGorlinTheme();
  const [longitude, latitude] = coordinates;
  const [picture, setPicture] = useState<string>();
  useEffect(() => {
    let isWanted = true;
    const style = styleURL || API.MAP_SNAPSHOT_STYLE_URL;
    setPicture(undefined);
    const timer = setTimeout(
      async () => {
        if (isNumeric(longitude) && isNumeric(latitude)) {
          const drawn = await drawOnce([longitude, latitude], style);
          if (isWanted) {
            setPicture(drawn);
          }
        }
      },
      styleURL ? GLANCE : STARTING,
    );
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [longitude, latitude, styleURL]);
  return picture ? (
    <View style={styles.area}>
      <Image source={{ uri: picture }} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <GorlinIcon name={GorlinIcons.Location} size={30} color={markColor(theme, 'NegativeDefault')} />
    </View>
  ) : (
    <View style={[styles.area, styles.empty, { backgroundColor: theme.gorlinChips.UI1Default.subOn }]} />
  );
};

const styles = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  empty: { opacity: 0.1 },
});
