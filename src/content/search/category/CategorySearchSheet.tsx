import { BottomSheetFlatList } from '@gorhom/bottom-sheet';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { setMapOverlayInitialState } from '@/chart/modes/overlayActions';
import { SelectedFromReferrer } from '@/chart/selection/selectedItem';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { PaperButton, PaperEmptyListView } from '@/ui/paper';
import { addPublicPlace } from '../../publicPlaces/contribution/contributePlace';
import { selectPublicPlaceFeature } from '../../publicPlaces/selectPublicPlace';
import { PlaceCard } from '../cards/PlaceCard';
import { requestCategorySearchResults } from './categorySearch';
import {
  getCategorySearchError,
  getCategorySearchLoading,
  getCategorySearchResults,
} from './categorySearchState';

/** Says what is in the way of a search, which can be tried again. */
const RetryView = ({ caption, onPress }: { caption: string; onPress: () => void }) => (
  <View style={styles.message}>
    <PaperEmptyListView caption={caption} icon="alert" containerStyle={styles.caption} />
    <PaperButton text={t('retry')} onPress={onPress} containerStyle={styles.retry} />
  </View>
);

/** Whoever misses a place here may know it best. */
const AddPlaceButton = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinButton
      mode={ButtonMode.Text}
      shape={ButtonTextShape.Lozenge}
      iconName={GorlinIcons.Add}
      text={t('public_place_contribution_title')}
      onPress={() => dispatch(addPublicPlace())}
    />
  );
};

const Placeholder = ({ text, isFinal = false }: { text: string; isFinal?: boolean }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={styles.message}>
      {isFinal ? <GorlinIcon name={GorlinIcons.Alert} size={26} color={subOn} /> : null}
      <GorlinText variant={TextVariant.Label2} color={subOn}>
        {text}
      </GorlinText>
      {isFinal ? <AddPlaceButton /> : null}
    </View>
  );
};

/** The places that a search by category has found. There may be hundreds: only those in view are drawn. */
export const OrvaneCategorySearchBottomSheetList = () => {
  const dispatch = useAppDispatch();
  const results = useSelector(getCategorySearchResults);
  const isLoading = useSelector(getCategorySearchLoading);
  const hasFailed = useSelector(getCategorySearchError) !== undefined;
  const isOnline = useSelector(getIsInternetReachable);
  const styleURL = useSelector(getTelvarStyleURL);
  const retry = () => dispatch(requestCategorySearchResults());
  if (!isOnline) {
    return <RetryView caption={t('no_connection').toUpperCase()} onPress={retry} />;
  }
  if (isLoading) {
    return <Placeholder text={t('search_loading')} />;
  }
  if (hasFailed) {
    return <RetryView caption={t('something_went_wrong')} onPress={retry} />;
  }
  if (results.length === 0) {
    return <Placeholder text={t('search_nothing_found')} isFinal />;
  }
  return (
    <BottomSheetFlatList
      data={results}
      keyExtractor={(_place, index) => String(index)}
      initialNumToRender={4}
      windowSize={5}
      contentContainerStyle={styles.list}
      ListFooterComponent={AddPlaceButton}
      renderItem={({ item }) => (
        <PlaceCard
          bigSize
          place={item}
          styleURL={styleURL}
          onPress={() => dispatch(selectPublicPlaceFeature(item, SelectedFromReferrer.POIsSearch))}
        />
      )}
    />
  );
};

/** Ends the search. */
export const HeaderBackButton = () => {
  const dispatch = useAppDispatch();
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      onPress={() => dispatch(setMapOverlayInitialState())}
    />
  );
};

const styles = StyleSheet.create({
  message: { alignItems: 'center', gap: 12, paddingTop: 24 },
  caption: { flex: undefined },
  retry: { width: 80 },
  list: { gap: 12, paddingTop: 4, paddingBottom: 80 },
});
