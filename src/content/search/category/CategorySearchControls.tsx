import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { ButtonColor, ButtonSize, GorlinButton } from '@/design';
import { t } from '@/i18n/texts';
import { OrvaneSearchBar } from '../OrvaneSearchBar';
import { getSearchedText, onTextClear } from '../searchState';
import { OrvaneMapOverlayCategorySearchControlTop as ids } from '../searchTestIds';
import { getCameraSearchDistance, showAndGetSearchResults } from './categorySearch';
import { getCategorySearch } from './categorySearchState';

const openSearch = () => navigationUtils.navigate('SearchMainScreen');

/** Leads from what was found to another search. */
export const CategorySearchHeaderContainer = () => {
  const dispatch = useAppDispatch();
  const text = useSelector(getSearchedText);
  useEffect(() => {
    dispatch(onTextClear());
  }, [dispatch]);
  return (
    <OrvaneSearchBar
      showBack={false}
      textInputValue={text}
      placeholder={t('search_results')}
      onSearchPress={openSearch}
      containerStyle={styles.bar}
    />
  );
};

/** Kilometres from where was searched last. Nearer, the same would be found. */
const ELSEWHERE = 7;

/** What the application has moved, such as to show what was found, asks for no other search. */
const getIsElsewhere = (state: RootState): boolean => {
  const { center, userInitiated } = getCamera(state);
  const { searchCoordinates } = getCategorySearch(state);
  return userInitiated === true && getCameraSearchDistance(searchCoordinates, center) > ELSEWHERE;
};

/** Searches where the user has moved the chart to. */
export const CategorySearchControlTop = () => {
  const dispatch = useAppDispatch();
  return useSelector(getIsElsewhere) ? (
    <View style={styles.control}>
      <GorlinButton
        text={t('search_this_area')}
        size={ButtonSize.Small}
        color={ButtonColor.UI1}
        onPress={() => dispatch(showAndGetSearchResults())}
        testID={ids.SEARCH_THIS_AREA_BUTTON}
      />
    </View>
  ) : null;
};

const styles = StyleSheet.create({
  bar: { marginHorizontal: 8, borderRadius: 8 },
  control: { flex: 1, alignItems: 'center', pointerEvents: 'box-none' },
});
