import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError } from '@/core/telemetry/reports';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinButton,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';
import { addPhotos } from './addPhotos';
import { TracksImages } from './TracksImages';

interface Props {
  /** Nobody adds photos to the track of somebody else. */
  disabled?: boolean;
}

/** The photos of the selected track. */
export const TrackMedia = ({ disabled = false }: Props) => {
  const dispatch = useAppDispatch();
  const track = useSelector(getSelectedItem);
  const images = track?.images ?? [];
  const openPhoto = (index: number) =>
    navigationUtils.navigate('GalleryLightboxScreen', {
      index,
      title: track?.name,
      subtitle: getShortReadableDate(track?.created_at, true, i18n),
    });
  const openGallery = () =>
    navigationUtils.navigate('GalleryOverviewScreen', { title: t('images'), subtitle: track?.name });

  return (
    <FullInspectorContentSection>
      <View style={styles.header}>
        <GorlinText role="heading" variant={TextVariant.Header1}>
          {t('photos')}
        </GorlinText>
        <GorlinIconButton
          iconName={GorlinIcons.Add}
          mode={ButtonMode.Text}
          color={ButtonColor.Neutral}
          size={ButtonSize.Small}
          disabled={disabled}
          accessibilityLabel={t('place_add_photo')}
          onPress={() => dispatch(addPhotos()).catch(dispatchCatchError)}
        />
      </View>
      {images.length > 0 ? (
        <View style={styles.photos}>
          <TracksImages images={images} onPress={openPhoto} />
          <GorlinButton
            text={t('see_all_photos')}
            mode={ButtonMode.Text}
            size={ButtonSize.Small}
            containerStyle={styles.all}
            onPress={openGallery}
          />
        </View>
      ) : null}
    </FullInspectorContentSection>
  );
};

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 56,
    paddingLeft: 16,
    paddingRight: 8,
  },
  photos: { paddingHorizontal: 16, paddingBottom: 10 },
  all: { alignSelf: 'flex-end' },
});
