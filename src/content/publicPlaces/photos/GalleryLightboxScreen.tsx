/*
 * Shows the selected item's photos one at a time, with a header that can delete the current one.
 * The screen remembers both the index and the photo, and on every render looks up where that photo
 * is now, because the list in the store can change while it is open. The lightbox reports swipes
 * back into that same state, and the header is rebuilt from the result.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { getSelectedImages, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinHeader } from '@/design';
import { GorlinModalType } from '@/ui/modals/gorlinModalTypes';
import { tell } from '@/ui/modals/tell';
import { keyOfPhoto } from '../../tracks/photos/PhotoThumbnail';
import { deleteTrackImages } from '../../tracks/tracksActions';
import { OrvaneGalleryLightbox } from './OrvaneGalleryLightbox';
import { getCanChangePhotos, PhotoMenu } from './PhotoMenu';
import { reportPublicPlacePhotoActions } from './reportPublicPlacePhotoActions';

interface Params {
  /** A link brings it as a text. */
  index?: number | string;
  title?: string;
  subtitle?: string;
}

/** Where the photo is now that was shown. An upload that ends gives it another name, but leaves it in its place. */
const placeOf = (photo: SelectedPhoto | undefined, images: readonly SelectedPhoto[], before: number) => {
  // A photo found by its key wins over the old index. Otherwise the old index is kept within the
  // list: at index 4 of five photos, losing the last one gives 3. An empty list gives 0, where
  // there is no photo.
  const key = photo && keyOfPhoto(photo);
  const found = images.findIndex((image) => keyOfPhoto(image) === key);
  return found >= 0 ? found : Math.max(0, Math.min(before, images.length - 1));
};

/** One photo of what is selected. */
const GalleryScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ screen: Params | undefined }, 'screen'>>();
  const { title, subtitle } = params;
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const images = useSelector(getSelectedImages);
  const itemId = useSelector(getSelectedItem)?._id;
  const canChange = useSelector(getCanChangePhotos);
  const [shown, setShown] = useState(() => {
    // The text "2" becomes 2, and a missing or unreadable index becomes 0.
    const index = Number(params.index) || 0;
    return { index, photo: images[index] };
  });
  const index = placeOf(shown.photo, images, shown.index);
  const photo = images[index];
  // Setting state while rendering makes React render again at once. The second pass finds the same
  // photo and stops. Without this, the next lookup would still use the key from before an upload
  // ended.
  if (photo !== shown.photo) {
    setShown({ index, photo });
  }

  // A layout effect sets the header before the screen is painted. It depends on the photo, so that
  // deleting always means the one now shown.
  useLayoutEffect(() => {
    const remove = () => {
      if (photo && itemId) {
        dispatch(deleteTrackImages(itemId, [photo]));
      }
      // Goes back even when there was nothing to delete.
      navigation.goBack();
    };
    // Nothing is deleted until the dialog's secondary action is pressed.
    const confirm = () =>
      dispatch(
        tell({
          ...GorlinModalType.DELETE_PHOTO_FROM_TRACK,
          onSecondaryAction: remove,
        }),
      );
    const header = (
      <GorlinHeader
        title={title}
        description={subtitle}
        backAction={navigation.goBack}
        // One that is still on its way to the cloud can't be deleted there.
        extraActions={<PhotoMenu onDelete={canChange && photo?.id ? confirm : undefined} />}
      />
    );
    navigation.setOptions({ header: () => header });
  }, [navigation, dispatch, title, subtitle, canChange, itemId, photo]);

  // A swipe stores index and photo together, as the lookup above needs both. Reporting needs the
  // id of the selected item and does nothing without it.
  return (
    <OrvaneGalleryLightbox
      images={images}
      index={index}
      onImageIndexChange={(next) => setShown({ index: next, photo: images[next] })}
      onReportPress={(id) => itemId && reportPublicPlacePhotoActions(itemId, id)}
    />
  );
};
export default GalleryScreen;
