import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinModal } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { useHideModal } from '@/ui/modals/useHideModal';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { ZORVIK_PLACE_CATEGORIES } from '../categories';
import { waypointCreationPlaceIconEdited } from '../editor/editEvents';
import { getEditPlace, setEditPlace } from '../editPlaceState';
import {
  correlateColorIconIdFromClientToServer,
  correlateColorIconIdFromServerToClient,
} from '../icons/deviceIcons';
import { PLACE_ICON_COLOR_IDS, PLACE_ICON_NAMES_MAP } from '../icons/placeColors';
import { OrvanePlacesEdit } from '../placeTestIds';
import { PlaceIconsModalSelection } from './PlaceIconsModalSelection';

/** Chooses the icon and the colour of the place that is being edited. */
export const PlaceIconsModal = () => {
  const dispatch = useAppDispatch();
  const close = useHideModal();
  const place = useSelector(getEditPlace);
  const [category, setCategory] = useState(place.categoryId);
  // As it is seen: a change of the category leaves it alone, though another id is stored then.
  const [color, setColor] = useState<number>(() =>
    correlateColorIconIdFromServerToClient(place.categoryId, place.colorId),
  );
  const chooseCategory = useCallback((chosen?: string) => chosen && setCategory(chosen), []);
  const chooseColor = useCallback((_: string | undefined, chosen: number) => setColor(chosen), []);

  const done = () => {
    const colorId = correlateColorIconIdFromClientToServer(category, color);
    dispatch(setEditPlace({ ...place, categoryId: category, colorId }));
    dispatch(waypointCreationPlaceIconEdited());
  };

  return (
    <GorlinModal
      title={category ? i18n.lookUp(category) : undefined}
      primaryActionLabel={t('done')}
      secondaryActionLabel={t('cancel')}
      onPrimaryAction={done}
      onClose={close}
    >
      <View style={styles.content}>
        <ScrollView nestedScrollEnabled style={styles.categories} contentContainerStyle={styles.grid}>
          {ZORVIK_PLACE_CATEGORIES.map((offered) => (
            <PlaceIconsModalSelection
              key={offered}
              category={offered}
              colorId={color}
              isHighlighted={offered === category}
              accessibilityLabel={i18n.lookUp(offered)}
              style={styles.swatch}
              onPress={chooseCategory}
              testID={computeTestID(OrvanePlacesEdit.PLACE_CATEGORIES_POPUP, offered)}
            />
          ))}
        </ScrollView>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.colors}>
          {PLACE_ICON_COLOR_IDS.map((offered) => (
            <PlaceIconsModalSelection
              key={offered}
              colorId={offered}
              isHighlighted={offered === color}
              accessibilityLabel={i18n.lookUp(PLACE_ICON_NAMES_MAP[offered])}
              onPress={chooseColor}
              testID={OrvanePlacesEdit.PLACE_CATEGORIES_POPUP_COLOR}
            />
          ))}
        </ScrollView>
      </View>
    </GorlinModal>
  );
};

const styles = StyleSheet.create({
  content: { maxHeight: 500 },
  // Half a row at the end tells that there are more.
  categories: { maxHeight: 190, flexGrow: 0 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  swatch: { margin: 2 },
  colors: { flexGrow: 0, marginVertical: 12 },
});
