import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNameOf } from '@/chart/selection/itemName';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { getItemVisibility } from '@/core/items/itemVisibility';
import {
  ButtonMode,
  GorlinCheckbox,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinText,
  Input,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { PaperSnackbar } from '@/ui/paper';
import { useFocusSoon } from '@/ui/screens/useFocusSoon';
import type { Place } from '../../places/place';
import { keyOfPhoto, PhotoThumbnail } from '../photos/PhotoThumbnail';
import { OrvaneTracksEdit } from '../trackTestIds';

interface OfferedPlace extends Place {
  isChecked: boolean;
}

export interface TrackForm {
  name: string;
  from: string;
  to: string;
  description: string;
  showTrack: boolean;
  /** Made on the way. */
  places: OfferedPlace[];
}

const LONGEST_NAME = 30;

interface PlacesProps {
  items: OfferedPlace[];
  onItemPress: (index: number) => () => void;
}

/** The places that the track can take along. */
const PlacesSection = ({ items, onItemPress }: PlacesProps) => {
  const callPlace = useNameOf();
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return items.length > 0 ? (
    <View>
      <GorlinText role="heading" variant={TextVariant.BodyBold}>
        {t('places')}
      </GorlinText>
      <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
        {t('choose_to_save')}
      </GorlinText>
      {items.map((place, index) => (
        <GorlinListItem
          key={place._id}
          leftComponent={
            <GorlinCheckbox
              value={place.isChecked}
              accessibilityLabel={callPlace(place)}
              onPress={onItemPress(index)}
            />
          }
          middleComponent={
            <View style={styles.place}>
              <GorlinIcon name={GorlinIcons.Location} color={subOn} />
              <GorlinListItemMiddle title={callPlace(place)} disabled={!getItemVisibility(place)} />
            </View>
          }
          onPress={onItemPress(index)}
        />
      ))}
    </View>
  ) : null;
};

interface ImagesProps {
  images: readonly SelectedPhoto[];
  onIconPress: (index: number) => () => void;
}

const TrackSelectedImages = ({ images, onIconPress }: ImagesProps) => (
  <View style={styles.photos}>
    {images.map((photo, index) => (
      <View key={keyOfPhoto(photo)}>
        <PhotoThumbnail photo={photo} />
        <TouchSurface
          accessibilityLabel={t('delete')}
          style={styles.remove}
          testID={OrvaneTracksEdit.REMOVE_PHOTO_ICON}
          onPress={onIconPress(index)}
        >
          <GorlinIcon name={GorlinIcons.Cross} size={16} color="white" />
        </TouchSurface>
      </View>
    ))}
  </View>
);

interface Props {
  form: TrackForm;
  photos: readonly SelectedPhoto[];
  /** Shows the track. */
  thumbnail: ReactNode;
  onChange: (changes: Partial<TrackForm>) => void;
  onAddPhotos: () => void;
  onRemovePhoto: (index: number) => void;
  onUndo: () => void;
  /** The last removal can't be taken back any more. */
  onRemovalSettled: () => void;
}

/** What a user tells of a track. */
export const TracksEdit = ({
  form,
  photos,
  thumbnail,
  onChange,
  onAddPhotos,
  onRemovePhoto,
  onUndo,
  onRemovalSettled,
}: Props) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom, left, right } = useSafeAreaInsets();
  const nameInput = useFocusSoon(form.name === '');
  /** Counts the removals: each has its own time in which it can be taken back. */
  const [removal, setRemoval] = useState(0);
  const { name, from, to, description, showTrack, places } = form;

  const flip = (index: number) => () =>
    onChange({
      places: places.map((place, position) =>
        position === index ? { ...place, isChecked: !place.isChecked } : place,
      ),
    });
  const remove = (index: number) => () => {
    onRemovePhoto(index);
    setRemoval((count) => Math.abs(count) + 1);
  };
  const hideUndo = () => setRemoval((count) => -Math.abs(count));

  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          styles.form,
          { paddingLeft: left + 16, paddingRight: right + 16, paddingBottom: bottom + 80 },
        ]}
      >
        <Input
          ref={nameInput}
          title={t('track_name_enter')}
          value={name}
          maxLength={LONGEST_NAME}
          helperText={`${name.length}/${LONGEST_NAME}`}
          testID={OrvaneTracksEdit.NAME_INPUT}
          onChangeText={(text) => onChange({ name: text })}
        />
        <Input
          title={t('track_start_enter')}
          value={from}
          testID={OrvaneTracksEdit.START_INPUT}
          onChangeText={(text) => onChange({ from: text })}
        />
        <Input
          title={t('track_destination_enter')}
          value={to}
          testID={OrvaneTracksEdit.DESTINATION_INPUT}
          onChangeText={(text) => onChange({ to: text })}
        />
        <Input
          title={t('track_note_enter')}
          multiline
          value={description}
          testID={OrvaneTracksEdit.NOTE_INPUT}
          onChangeText={(text) => onChange({ description: text })}
        />
        <View style={styles.row}>
          <View style={styles.grow}>
            <GorlinCheckbox
              value={showTrack}
              text={t('show_track_setting')}
              testID={OrvaneTracksEdit.SHOW_TRACK_CHECKBOX}
              onPress={(isShown) => onChange({ showTrack: isShown })}
            />
            <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
              {t('show_track_setting_info')}
            </GorlinText>
          </View>
          {thumbnail}
        </View>
        <GorlinText role="heading" variant={TextVariant.Header1}>
          {t('add_trip')}
        </GorlinText>
        <PlacesSection items={places} onItemPress={flip} />
        <View style={styles.row}>
          <GorlinText role="heading" variant={TextVariant.BodyBold} style={styles.grow}>
            {t('photos')}
          </GorlinText>
          <GorlinIconButton
            iconName={GorlinIcons.Add}
            mode={ButtonMode.Text}
            accessibilityLabel={t('photos')}
            testID={OrvaneTracksEdit.ADD_PHOTOS_ICON}
            onPress={onAddPhotos}
          />
        </View>
        <TrackSelectedImages images={photos} onIconPress={remove} />
      </ScrollView>
      <PaperSnackbar
        key={Math.abs(removal)}
        visible={removal > 0}
        duration={3000}
        action={{
          label: t('undo'),
          onPress: () => {
            onUndo();
            hideUndo();
          },
        }}
        onDismiss={() => {
          hideUndo();
          onRemovalSettled();
        }}
      >
        {t('image_removed')}
      </PaperSnackbar>
    </>
  );
};

const styles = StyleSheet.create({
  form: { gap: 16, paddingTop: 16, width: '100%', maxWidth: 640, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  grow: { flex: 1 },
  place: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  remove: {
    position: 'absolute',
    top: 2,
    right: 2,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    // Over any photo, in every theme.
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
