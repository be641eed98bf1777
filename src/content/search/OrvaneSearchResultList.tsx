/*
 * Shows search results as list rows and puts what else belongs to the search around them. The
 * footer holds, in this order, the history while there is no text, the message for an empty
 * answer, the loading row and the caller's own footer. A text that looks like a position gets a
 * row leading to the search by coordinates, which takes the place of the usual message. The list
 * keeps no state, so what is shown follows from its props alone.
 */
import type { ReactElement } from 'react';
import { FlatList, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinText, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperActivityIndicator, PaperDivider, PaperFade, PaperIconItem } from '@/ui/paper';
import { OrvaneSearchHistoryList } from './OrvaneSearchHistoryList';
import { OrvaneSearchResultListItem } from './OrvaneSearchResultListItem';
import { getHaveInputValue, type SearchResultFeature } from './searchResult';
import type { SearchHistoryEntry } from './searchState';
import { looksLikeCoordinates, readTypedPair } from './typedPair';

/** Milliseconds: whoever gets an answer sooner needs no word about it. */
const PATIENCE = 1000;

interface Props {
  results: readonly SearchResultFeature[];
  isLoading: boolean;
  /** The geocoder couldn't be asked, though there is internet. */
  hasFailed?: boolean;
  textInputValue: string;
  history: readonly SearchHistoryEntry[];
  showExtendedHistory: boolean;
  onResultPress: (result: SearchResultFeature) => void;
  /**
   * Serves two purposes: it takes over a result's name, and it sends the same text again after a
   * failure.
   */
  onSetTextPress: (text: string) => void;
  onClearHistoryPress: () => void;
  onMoreHistoryPress: () => void;
  onCoordinatesSearchPress?: (latitude: number, longitude: number) => void;
  showSearchByCoordinatesButton?: boolean;
  /** Scroll with the list, above and below it. */
  header?: ReactElement;
  footer?: ReactElement;
  containerStyle?: StyleProp<ViewStyle>;
}

type MessageProps = Pick<
  Props,
  | 'textInputValue'
  | 'hasFailed'
  | 'onSetTextPress'
  | 'onCoordinatesSearchPress'
  | 'showSearchByCoordinatesButton'
>;

/** Stands in the place of results. */
const NothingFound = ({
  textInputValue: item,
  hasFailed,
  onSetTextPress,
  onCoordinatesSearchPress,
  showSearchByCoordinatesButton,
}: MessageProps) => {
  // Chooses the title and the press for the one row shown. A position comes first, even after a
  // failure, since it needs no geocoder. Then comes the failure, where a press sets the same text
  // once more, and last the plain message, which has no press.
  const row = () => {
    if (showSearchByCoordinatesButton && looksLikeCoordinates(item)) {
      return {
        title: t('search_with_coordinates', { item }),
        // The text is read when the row is pressed, and the pair is spread into latitude and
        // longitude.
        onPrimaryPress: () => onCoordinatesSearchPress?.(...readTypedPair(item)),
      };
    }
    return hasFailed
      ? { title: t('something_went_wrong'), onPrimaryPress: () => onSetTextPress(item) }
      : { title: t('no_search_results', { item }) };
  };
  return (
    <>
      <PaperIconItem primaryIcon="magnify" titleNumberOfLines={2} {...row()} />
      <PaperDivider />
    </>
  );
};

/**
 * The wait applies to appearing alone. Once loading ends the delay is 0, so the row needn't wait
 * another 1000 ms to go.
 */
const Loading = ({ isLoading }: { isLoading: boolean }) => (
  <PaperFade visible={isLoading} initialFadeIn delay={isLoading ? PATIENCE : 0} style={styles.loading}>
    <PaperActivityIndicator size="small" />
    <GorlinText>{t('loading_search')}</GorlinText>
  </PaperFade>
);

/**
 * The type is part of the key because ids of different types may be equal. A result without an id
 * uses its index: at index 4 the key ends in 4.
 */
const keyOf = ({ properties: { itemType, id } }: SearchResultFeature, index: number) =>
  `${itemType} ${id ?? index}`;

/** What was found, or, before anything is typed, what was found earlier. Draws no more rows than can be seen. */
export const OrvaneSearchResultList = ({
  results,
  isLoading,
  textInputValue,
  history,
  showExtendedHistory,
  onResultPress,
  onSetTextPress,
  onClearHistoryPress,
  onMoreHistoryPress,
  header,
  footer,
  containerStyle,
  ...message
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  // Decides between history and message: with text there is no history, and without text no word
  // about missing results.
  const hasText = getHaveInputValue(textInputValue);
  // A position needn't wait for the geocoder, which knows nothing of it.
  const isAnswered =
    !isLoading || (message.showSearchByCoordinatesButton && looksLikeCoordinates(textInputValue));
  // The message needs text, an empty result list and an answer, so it doesn't flash up while a
  // search for a name is running. Taps are handled with the keyboard open, so the first one on a
  // row already picks it.
  return (
    <FlatList
      style={[{ backgroundColor: surface }, containerStyle]}
      data={results}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <OrvaneSearchResultListItem result={item} onPress={onResultPress} onSetTextPress={onSetTextPress} />
      )}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListHeaderComponent={header}
      ListFooterComponent={
        <View>
          {hasText ? null : (
            <OrvaneSearchHistoryList
              history={history}
              showExtendedHistory={showExtendedHistory}
              onResultPress={onResultPress}
              onMorePress={onMoreHistoryPress}
              onClearPress={onClearHistoryPress}
            />
          )}
          {hasText && results.length === 0 && isAnswered ? (
            <NothingFound textInputValue={textInputValue} onSetTextPress={onSetTextPress} {...message} />
          ) : null}
          <Loading isLoading={isLoading} />
          {footer}
        </View>
      }
    />
  );
};

const styles = StyleSheet.create({
  loading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, padding: 16 },
});
