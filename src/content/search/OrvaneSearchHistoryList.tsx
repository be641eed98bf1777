/*
 * Lists earlier picks in one of two states, short or full, with one button below them. The caller
 * holds the state: the button asks for the full list while it is short and for clearing once it is
 * full.
 */
import { View } from 'react-native';
import { t } from '@/i18n/texts';
import { PaperButton } from '@/ui/paper';
import { OrvaneSearchResultListItem } from './OrvaneSearchResultListItem';
import type { SearchResultFeature } from './searchResult';
import type { SearchHistoryEntry } from './searchState';
import { OrvaneSearchHistoryList as ids } from './searchTestIds';

/** Until the user asks for all of them. */
const MINIFIED_HISTORY_LIST_COUNT = 2;

interface Props {
  history: readonly SearchHistoryEntry[];
  showExtendedHistory: boolean;
  onResultPress: (result: SearchResultFeature) => void;
  onMorePress: () => void;
  onClearPress: () => void;
}

/** What was found and picked before. */
export const OrvaneSearchHistoryList = ({
  history,
  showExtendedHistory,
  onResultPress,
  onMorePress,
  onClearPress,
}: Props) => {
  // An empty history leaves out the button too, as there is nothing to extend or clear.
  if (history.length === 0) {
    return null;
  }
  // Taken from the front: of five entries, the first two are shown until the list is extended.
  const shown = showExtendedHistory ? history : history.slice(0, MINIFIED_HISTORY_LIST_COUNT);
  // Used for the label and the end of the test ID, so it must change together with the handler
  // below.
  const action = showExtendedHistory ? 'clear_history' : 'view_more';
  return (
    <View testID={ids.SEARCH_HISTORY_LIST_ITEM}>
      {shown.map(({ item, timestamp }) => (
        <OrvaneSearchResultListItem
          key={`${item.properties.id} ${timestamp}`}
          result={item}
          isHistory
          onPress={onResultPress}
        />
      ))}
      <PaperButton
        text={t(action)}
        onPress={showExtendedHistory ? onClearPress : onMorePress}
        testID={`${ids.SEARCH_SHOW_EXTENDED_HISTORY_BUTTON}_${action}`}
      />
    </View>
  );
};
