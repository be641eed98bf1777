import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { isBrivelApp, isCaldrinApp, isDovrakApp } from '@/core/config/edition';
import { GorlinText, gorlinLightTheme, TextVariant } from '@/design';
import { i18n } from '@/i18n/texts';
import { monthName } from '@/measures/readable';
import { Wordmark } from '@/ui/brand/Wordmark';
import type { Place } from '../../places/place';
import { PhotoThumbnail } from '../photos/PhotoThumbnail';
import type { Track } from '../track';
import { TracksMapThumbnail } from './TracksMapThumbnail';

const HEIGHT = 160;
const WIDEST = 380;
const BAR = 40;
const MOST_PHOTOS = 3;

const logoPlace = () => {
  if (isCaldrinApp()) return { width: 65, bottom: 12 };
  if (isBrivelApp()) return { width: 80, bottom: 8 };
  return { width: isDovrakApp() ? 50 : 56, bottom: 12 };
};

/** The edition's name on the bar at the foot of the picture. */
const SharedLogo = () => {
  const { width, bottom } = logoPlace();
  return (
    <View style={[styles.logo, { bottom }]}>
      <Wordmark width={width} height={BAR - 2 * bottom} color="#fff" />
    </View>
  );
};

/** Others see the picture, whatever spares the user's eyes at night. */
const BRAND = gorlinLightTheme.gorlinChips.BrandPrincipleDefault.surface;

/** "3 JANUARY". */
export const dayOf = ({ created_at }: Track) => {
  const date = new Date(created_at ?? Number.NaN);
  return Number.isNaN(date.getTime())
    ? ''
    : `${date.getDate()} ${monthName(date.getMonth(), i18n).toUpperCase()}`;
};

interface Props {
  ref: Ref<View>;
  track: Track;
  /** Points that the panel is wide inside. */
  width: number;
  withPhotos: boolean;
  /** Of the track alone: whoever gets the picture sees no other place of anybody's. */
  places: readonly Place[] | undefined;
}

/** What those see who get a link to a track. It is taken as it is drawn. */
export const SharePicture = ({ ref, track, width, withPhotos, places }: Props) => {
  const photos = withPhotos ? (track.images ?? []).slice(0, MOST_PHOTOS) : [];
  const own = Math.min(width, WIDEST);
  return (
    <View ref={ref} collapsable={false} style={[styles.picture, { width: own }]}>
      <TracksMapThumbnail track={track} places={places} width={own} height={HEIGHT} covered={BAR} />
      <View
        style={[
          styles.bar,
          { width: own - 2, backgroundColor: BRAND },
          photos.length === MOST_PHOTOS && styles.besidePhotos,
        ]}
      >
        <GorlinText variant={TextVariant.BodyBold} color="#fff">
          {dayOf(track)}
        </GorlinText>
      </View>
      <SharedLogo />
      <View style={styles.photos}>
        {photos.map((photo) => (
          <PhotoThumbnail key={photo.id ?? photo.path} photo={photo} side={52} isForOthers />
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  picture: { height: HEIGHT, alignSelf: 'center', backgroundColor: '#fff' },
  bar: {
    position: 'absolute',
    left: 1,
    bottom: 0,
    height: BAR,
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingRight: 20,
  },
  besidePhotos: { paddingRight: 85 },
  logo: { position: 'absolute', left: 12 },
  photos: { position: 'absolute', top: 0, right: 0, gap: 3 },
});
