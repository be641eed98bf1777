/*
 * Lets the user search by name for a point of the route being edited and hands the pick to the
 * route editor. Without text it offers the newest picks from the history, otherwise the results of
 * the text search. Rows pass through a filter for single positions, and saved places among them
 * are swapped for their present state before they are drawn. A pick closes the keyboard, records
 * the result, clears the search and then selects the point, in that order.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect, useMemo, useState } from 'react';
import { FlatList, Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getValidLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinHeader,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  GorlinInput,
  GorlinText,
  TextVariant,
} from '@/design';
import { i18n, t } from '@/i18n/texts';
import { distanceString } from '@/measures/readable';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { useFocusSoon } from '@/ui/screens/useFocusSoon';
import { PLACE_TYPES } from '../places/place';
import { getPlaces } from '../places/placesState';
import { RoutePointVariant } from '../routes/editor/editorOptions';
import { onSelectPoint } from '../routes/editor/editRouteActions';
import { BottomSheetRouteLoadingState } from '../routes/editor/legs/rowLayout';
import { getChoiceParams } from '../routes/editor/pointChoice';
import { searchLocally } from './localSearch';
import { OrvaneSearchResultListItem } from './OrvaneSearchResultListItem';
import { selectRoutingResult } from './searchFlows';
import { getHaveInputValue, type SearchResultFeature } from './searchResult';
import { useTextSearch } from './useTextSearch';

/**
 * The screen may be opened without params, so the point's id is read with care for both being
 * absent.
 */
type Params = { RoutePlacesSearchScreen: { routePointId?: string } | undefined };

/** Before anything is typed, as many of the newest picks are looked at. */
const RECENT_PICKS = 3;

/** Routes and tracks have no single position, and the home harbor has a button of its own where this was opened. */
const isPointOfRoute = ({ type, properties }: SearchResultFeature) =>
  type === 'feature' || properties.itemType === PLACE_TYPES.PLACE;

/** The user's places as they are now: the history remembers them as they were when they were picked. */
const useCurrentPlaces = () => {
  const places = useSelector(getPlaces);
  // Each place is entered under both of its ids. Places lacking one of them share the key
  // undefined, which does no harm because the lookup skips empty ids.
  const current = useMemo(
    () =>
      new Map(
        searchLocally(places).flatMap((place) => [
          [place.properties.id, place],
          // What was made offline is known by it, until the cloud has given an id.
          [place.properties.client_id, place],
        ]),
      ),
    [places],
  );
  // Returns a plain function and not a hook, so it can be called for each row while the list is
  // drawn.
  return (entry: SearchResultFeature) => {
    const { itemType, id, client_id } = entry.properties;
    // Tries the id first, then the client id. An entry picked offline has just the client id, and
    // still finds its place after the cloud has given it an id.
    const place = [id, client_id].map((known) => known && current.get(known)).find(Boolean);
    // Entries of other types, and places no longer in the store, stay as they were remembered.
    return (itemType === PLACE_TYPES.PLACE && place) || entry;
  };
};

/** Finds a point of the route by its name. */
const RoutePlacesSearchScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<Params, 'RoutePlacesSearchScreen'>>();
  // The state keeps the value of the first render, so the pick goes to the start, end or other
  // point chosen when the screen opened, even if the store changes meanwhile. Without a variant
  // the start is meant.
  const [{ routePointVariant = RoutePointVariant.Start }] = useState(useSelector(getChoiceParams));
  const { text, results, history, isLoading, onTextChange, onClearPress } = useTextSearch();
  const boat = useSelector(getValidLocation);
  const unit = useSelector(getVerticalUnitsSetting);
  const toCurrent = useCurrentPlaces();
  const field = useFocusSoon();
  // A layout effect sets the header before the screen is painted, so the default one doesn't show
  // first.
  useLayoutEffect(() => {
    navigation.setOptions({ header: () => <GorlinHeader ignoreSafeArea /> });
  }, [navigation]);

  const hasText = getHaveInputValue(text);
  // With an empty history this is false even without text, and the list then shows the results as
  // they are.
  const isHistory = !hasText && history.length > 0;
  // The cut comes before the filter below: if one of the three newest picks is a route, two rows
  // remain, and no older pick moves up.
  const found = isHistory ? history.slice(0, RECENT_PICKS).map(({ item }) => item) : results;
  // Undefined without a position of the boat or for anything but a point; the row then shows no
  // distance.
  const distanceTo = ({ geometry }: SearchResultFeature) =>
    boat && geometry?.type === 'Point' ? distanceString([boat, geometry.coordinates], unit, i18n) : undefined;

  // Entries without a point as geometry are ignored, as the editor needs one position. The entry
  // is held here, so clearing the search takes nothing away from the selection that follows.
  const pick = (entry: SearchResultFeature) => {
    if (entry.geometry?.type === 'Point') {
      Keyboard.dismiss();
      dispatch(selectRoutingResult(entry));
      onClearPress();
      const { coordinates } = entry.geometry;
      dispatch(onSelectPoint(routePointVariant, params?.routePointId, entry.properties.name, coordinates));
    }
  };
  // Clears the text before going back, as a pick does, so both ways out leave the search empty.
  const leave = () => {
    onClearPress();
    navigationUtils.goBack();
  };
  // Shared by the two buttons inside the field, so that they look alike.
  const button = { mode: ButtonMode.Text, color: ButtonColor.UI1, size: ButtonSize.Small };

  // A press beside the controls closes the keyboard. The Pressable is not accessible itself,
  // because it would otherwise join its children into one element for screen readers.
  return (
    <ScreenWrapper>
      <Pressable style={styles.screen} accessible={false} onPress={Keyboard.dismiss}>
        <View style={styles.field}>
          <GorlinInput
            ref={field}
            value={text}
            placeholder={t('search')}
            autoCorrect={false}
            onChangeText={onTextChange}
            prefix={
              <View style={styles.button}>
                <GorlinIconButton
                  {...button}
                  iconName={GorlinIcons.ChevronLeft}
                  accessibilityLabel={t('back')}
                  onPress={leave}
                />
              </View>
            }
            suffix={
              hasText ? (
                <View style={styles.button}>
                  <GorlinIconButton
                    {...button}
                    iconName={GorlinIcons.Clear}
                    accessibilityLabel={t('clear')}
                    onPress={onClearPress}
                  />
                </View>
              ) : (
                <GorlinIcon name={GorlinIcons.Search} size={24} />
              )
            }
          />
        </View>
        {isHistory ? (
          <GorlinText variant={TextVariant.Separator} style={styles.separator}>
            {t('search_result_time').toUpperCase()}
          </GorlinText>
        ) : null}
        {isLoading ? <BottomSheetRouteLoadingState style={styles.loading} /> : null}
        <FlatList
          data={found.filter(isPointOfRoute)}
          keyExtractor={({ properties: { itemType, id } }, index) => `${itemType} ${id ?? index}`}
          renderItem={({ item }) => {
            // Swapped here and not in the list's data, so the name, the distance and the pick all
            // use the place's present state. The filter above has still judged the remembered one.
            const entry = toCurrent(item);
            return (
              <OrvaneSearchResultListItem
                result={entry}
                isHistory={isHistory}
                additionalText={distanceTo(entry)}
                highlight={text}
                onPress={pick}
              />
            );
          }}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
        />
      </Pressable>
    </ScreenWrapper>
  );
};
export default RoutePlacesSearchScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  field: { marginHorizontal: 16, marginVertical: 8 },
  // The field has room for the icon alone; what can be pressed reaches beyond it.
  button: { margin: -12 },
  separator: { paddingHorizontal: 16, paddingVertical: 8 },
  loading: { paddingHorizontal: 16 },
});
