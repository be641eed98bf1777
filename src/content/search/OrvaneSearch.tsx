/*
 * Lays out the text search, with the bar on top and the scrolling list of results beneath. It
 * keeps no state: text, results and history come in as props, and what the user does goes out
 * through the callbacks. Props not named in the component's parameters travel on to the list in
 * one rest object. The two notices scroll with the list as its header, the categories as its
 * footer.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperIconItem } from '@/ui/paper';
import type { PlaceCategory } from '../places/categories';
import { OrvaneSearchBar } from './OrvaneSearchBar';
import { OrvaneSearchResultList } from './OrvaneSearchResultList';
import { SearchByCategories } from './SearchByCategories';
import { getHaveInputValue, type SearchResultFeature } from './searchResult';
import type { SearchHistoryEntry } from './searchState';
import { OrvaneSearch as ids } from './searchTestIds';

export interface OrvaneSearchProps {
  text: string;
  results: readonly SearchResultFeature[];
  isLoading: boolean;
  hasFailed: boolean;
  isOnline: boolean;
  history: readonly SearchHistoryEntry[];
  /**
   * Also hides the row that leads to the search by coordinates, so the full history starts at the
   * top.
   */
  showExtendedHistory: boolean;
  onBackPress: () => void;
  /**
   * Called for typing, and also with a whole name when the user takes a result's name into the
   * search.
   */
  onTextChange: (text: string) => void;
  onClearPress: () => void;
  onResultPress: (result: SearchResultFeature) => void;
  onMoreHistoryPress: () => void;
  onClearHistoryPress: () => void;
  /** Without it there is no way to the search by coordinates. */
  onCoordinatesSearchPress?: (latitude?: number, longitude?: number) => void;
  /** Without it no categories are offered. */
  onCategoryPress?: (category: PlaceCategory) => void;
  /**
   * Without it the submit key picks nothing here, as the bar is given no results to choose from.
   */
  onKeyboardSubmit?: (text: string) => void;
}

/**
 * Both press handlers are the same, so the chevron leads to the same place as the rest of the row.
 */
const SearchByCoordinatesBar = ({ onPress }: { onPress: () => void }) => (
  <PaperIconItem
    primaryIcon="target"
    secondaryIcon="chevron-right"
    title={t('search_by_coordinates').toUpperCase()}
    titleNumberOfLines={2}
    onPrimaryPress={onPress}
    onSecondaryPress={onPress}
    testID={ids.SEARCH_BY_COORDINATES_BUTTON}
  />
);

const LimitedResultsBar = () => (
  <PaperIconItem
    primaryIcon="cloud-off-outline"
    title={t('offline_showing_limited_results')}
    titleNumberOfLines={2}
  />
);

/** Searches by text. Whoever shows it decides where a result leads. */
export const OrvaneSearch = ({
  text,
  isOnline,
  hasFailed,
  onBackPress,
  onTextChange,
  onClearPress,
  onCoordinatesSearchPress,
  onCategoryPress,
  onKeyboardSubmit,
  ...list
}: OrvaneSearchProps) => {
  // Just the sides are padded here; the bar adds the top inset itself.
  const { left, right } = useSafeAreaInsets();
  const backgroundColor = useGorlinTheme().theme.gorlinChips.Background.surface;
  // A failure counts only while online: offline, the notice in the header already explains the
  // short list. The coordinates row shows while the text is empty and the history is short. Its
  // press is wrapped so that the callback gets no arguments, which means no position is known yet.
  return (
    <View style={[styles.screen, { paddingLeft: left, paddingRight: right, backgroundColor }]}>
      <OrvaneSearchBar
        textInputValue={text}
        placeholder={t('search_in_orvane')}
        onTextChange={onTextChange}
        onBackPress={onBackPress}
        onClearPress={onClearPress}
        onKeyboardSubmit={onKeyboardSubmit}
      />
      <OrvaneSearchResultList
        {...list}
        textInputValue={text}
        hasFailed={hasFailed && isOnline}
        onSetTextPress={onTextChange}
        onCoordinatesSearchPress={onCoordinatesSearchPress}
        showSearchByCoordinatesButton={onCoordinatesSearchPress !== undefined}
        header={
          <>
            {onCoordinatesSearchPress && !getHaveInputValue(text) && !list.showExtendedHistory ? (
              <SearchByCoordinatesBar onPress={() => onCoordinatesSearchPress()} />
            ) : null}
            {isOnline ? null : <LimitedResultsBar />}
          </>
        }
        footer={
          onCategoryPress && !getHaveInputValue(text) ? (
            <SearchByCategories onPress={onCategoryPress} />
          ) : undefined
        }
      />
    </View>
  );
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
