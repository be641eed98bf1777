/*
 * Shows the selected item's photos as an overview with two modes, looking and choosing. One state
 * value decides between them: undefined means looking, and a list, even an empty one, means
 * choosing. The header, the overview and the bar at the bottom all follow from it. Choosing begins
 * from the menu or with a long press, and ends by cancelling or by deleting after a confirmation.
 */
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getSelectedImages, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
  GorlinButton,
  GorlinHeader,
  useGorlinTheme,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';
import { GorlinModalType } from '@/ui/modals/gorlinModalTypes';
import { tell } from '@/ui/modals/tell';
import { deleteTrackImages } from '../../tracks/tracksActions';
import { OrvaneGalleryOverview } from './OrvaneGalleryOverview';
import { getCanChangePhotos, PhotoMenu } from './PhotoMenu';

interface BarProps {
  canDelete: boolean;
  onCancel: () => void;
  onDelete: () => void;
}

/**
 * Ends the choosing or asks for deletion, but holds no state itself: the screen decides what both
 * buttons do.
 */
const SelectionBar = ({ canDelete, onCancel, onDelete }: BarProps) => {
  const { surface, strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  const look = { size: ButtonSize.Medium, shape: ButtonTextShape.Lozenge, containerStyle: styles.button };
  // The safe area is added to the normal padding, so an inset of 34 gives 50 and the buttons stay
  // clear of the screen's edge.
  const ground = { paddingBottom: 16 + bottom, backgroundColor: surface, borderTopColor: strokeOn };
  return (
    <View style={[styles.bar, ground]}>
      <GorlinButton {...look} text={t('cancel')} mode={ButtonMode.Outline} onPress={onCancel} />
      <GorlinButton {...look} text={t('delete')} disabled={!canDelete} onPress={onDelete} />
    </View>
  );
};

/** All photos of what is selected. Several can be deleted at once. */
const GalleryScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const images = useSelector(getSelectedImages);
  const item = useSelector(getSelectedItem);
  const canChange = useSelector(getCanChangePhotos);
  /** Nothing while photos are only looked at. */
  const [chosen, setChosen] = useState<readonly string[]>();
  // Undefined while looking and 0 when choosing has just begun, so it must be compared with
  // undefined and not tested for truth.
  const count = chosen?.length;
  const name = item?.name;

  // The header needs only the number of chosen photos, so swapping one for another doesn't rebuild
  // it. The menu is there only while looking, and its delete entry merely starts choosing with an
  // empty list.
  useLayoutEffect(() => {
    const selected = count === 1 ? t('selected_items_1') : t('selected_items', { num: count });
    const header = (
      <GorlinHeader
        title={t(count === undefined ? 'images' : 'edit')}
        description={count === undefined ? name : selected}
        backAction={navigation.goBack}
        extraActions={count === undefined ? <PhotoMenu onDelete={() => setChosen([])} /> : undefined}
      />
    );
    navigation.setOptions({ header: () => header });
  }, [navigation, count, name]);

  // Works on the latest list, so quick taps don't overwrite each other. With a and b chosen,
  // tapping a leaves b. Removing the last one gives an empty list, which keeps the choosing mode
  // on.
  const toggle = (id: string) =>
    setChosen((before = []) =>
      before.includes(id) ? before.filter((other) => other !== id) : [...before, id],
    );
  // The index is the position in the same list of images that the lightbox reads from the store.
  const openPhoto = (index: number) =>
    navigationUtils.navigate('GalleryLightboxScreen', {
      index,
      title: name,
      subtitle: getShortReadableDate(item?.created_at, true, i18n),
    });
  // Turns the chosen ids back into photos from the current list. Ids that have left the list
  // meanwhile drop out, and so do photos that have no id yet.
  const remove = () => {
    const gone = images.filter(({ id }) => id && chosen?.includes(id));
    dispatch(deleteTrackImages(item?._id ?? '', gone));
    // Returns to looking without waiting for the outcome of the deletion.
    setChosen(undefined);
  };
  // The choice stays as it is while the dialog is open, and also if the user declines.
  const confirm = () =>
    dispatch(
      tell({
        ...GorlinModalType.DELETE_PHOTOS_FROM_TRACK,
        onSecondaryAction: remove,
      }),
    );

  // A long press starts with just that photo chosen, whatever was chosen before. The bar appears
  // even for an empty list, with deleting disabled until something is chosen and the photos may be
  // changed.
  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      <OrvaneGalleryOverview
        images={images}
        selectionMode={chosen !== undefined}
        selectedItems={chosen}
        onSelectItem={toggle}
        goToImageView={openPhoto}
        onLongPress={(id) => setChosen([id])}
      />
      {chosen ? (
        <SelectionBar
          canDelete={canChange && chosen.length > 0}
          onCancel={() => setChosen(undefined)}
          onDelete={confirm}
        />
      ) : null}
    </View>
  );
};
export default GalleryScreen;

/**
 * Both buttons have the same flex, so they share the width of the bar equally.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { flexDirection: 'row', gap: 12, padding: 16, borderTopWidth: StyleSheet.hairlineWidth },
  button: { flex: 1 },
});
