import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { withSetChange } from '@/core/outbox/merging';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinCheckbox,
  GorlinHeader,
  GorlinIcon,
  GorlinIcons,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinSection,
} from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { createWaypointFromTrack } from '../../places/editor/trackPlaceFlow';
import type { Place } from '../../places/place';
import { downloadPlaces } from '../../places/placesCloud';
import { getPlacesWithoutBookmarks } from '../../places/placesState';
import { getPlacesRecordedWhileSelectedTrack } from '../../places/trackPlaces';
import { getSelectedTrack, getTrackOfNow } from '../selectedTrack';
import { setTrackPlaces, tellPlaceEvent } from './trackPlaceActions';

interface RowProps {
  place: Place;
  isChosen: boolean;
  onPress: () => void;
}

const PlaceRow = ({ place, isChosen, onPress }: RowProps) => (
  <GorlinListItem
    leftComponent={<GorlinIcon name={GorlinIcons.Location} />}
    middleComponent={<GorlinListItemMiddle title={place.title} subtitle={place.description ?? undefined} />}
    rightComponent={<GorlinCheckbox value={isChosen} accessibilityLabel={place.title} onPress={onPress} />}
    onPress={onPress}
  />
);

/** The places made on the way, then all others. One group alone needs no title. */
const useSections = () => {
  const ofTrack = useSelector(getPlacesRecordedWhileSelectedTrack);
  const all = useSelector(getPlacesWithoutBookmarks);
  return useMemo(() => {
    const known = new Set(ofTrack.map(({ _id }) => _id));
    const others = all.filter(({ _id }) => !known.has(_id));
    return [
      { title: t('places_of_track'), data: ofTrack.filter(({ deleted }) => !deleted) },
      { title: t('places_of_other_times'), data: others },
    ].filter(({ data }) => data.length > 0);
  }, [ofTrack, all]);
};

// A second press would leave the next screen as well.
const SaveButton = withPreventMultiClick(GorlinButton);

const NONE: string[] = [];

/** Lets the user choose which places belong to the track that is selected as it opens. */
const SelectPlacesScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<{ Select: { subtitle?: string } | undefined }, 'Select'>>();
  const { bottom } = useSafeAreaInsets();
  const [opened] = useState(useSelector(getSelectedTrack));
  const track = useSelector((state: RootState) => getTrackOfNow(state, opened));
  const attached = track?.recorded_places ?? NONE;
  const [{ of, chosen }, setChoice] = useState({ of: attached, chosen: attached });
  if (of !== attached) {
    // Another device has changed the track's places: what was chosen here goes on top of that.
    setChoice({ of: attached, chosen: withSetChange(attached, of, chosen) });
  }
  const sections = useSections();
  const isUnchanged = chosen.length === attached.length && chosen.every((id) => attached.includes(id));

  useEffect(() => {
    dispatch(downloadPlaces());
  }, [dispatch]);
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader
          title={t('edit_places')}
          description={params?.subtitle}
          backAction={navigation.goBack}
        />
      ),
    });
  }, [navigation, params]);

  const flip = (id = '') =>
    setChoice({
      of,
      chosen: chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id],
    });
  const addNew = () => {
    tellPlaceEvent('Place edit viewed');
    dispatch(createWaypointFromTrack());
  };
  const save = () => {
    const more = chosen.length - attached.length;
    if (more > 0) {
      tellPlaceEvent('Place added', { qty: more });
    } else if (more < 0) {
      tellPlaceEvent('Place removed');
    }
    dispatch(setTrackPlaces(chosen, track));
    navigation.goBack();
  };

  return (
    <ScreenWrapper>
      <SectionList
        sections={sections}
        keyExtractor={({ _id, client_id }) => _id ?? client_id ?? ''}
        stickySectionHeadersEnabled
        contentContainerStyle={styles.list}
        renderSectionHeader={({ section }) =>
          sections.length > 1 ? <GorlinSection title={section.title} /> : null
        }
        renderItem={({ item }) => (
          <PlaceRow place={item} isChosen={chosen.includes(item._id ?? '')} onPress={() => flip(item._id)} />
        )}
      />
      <View style={[styles.list, styles.buttons, { paddingBottom: bottom + 12 }]}>
        <GorlinButton
          text={t('add_new_place')}
          mode={ButtonMode.Outline}
          shape={ButtonTextShape.Lozenge}
          disabled={!isUnchanged}
          onPress={addNew}
        />
        <SaveButton text={t('save')} shape={ButtonTextShape.Lozenge} disabled={isUnchanged} onPress={save} />
      </View>
    </ScreenWrapper>
  );
};
export default SelectPlacesScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  buttons: { gap: 8, paddingTop: 12, paddingHorizontal: 16 },
});
