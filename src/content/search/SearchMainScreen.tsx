import { useState } from 'react';
import { Keyboard, ScrollView } from 'react-native';
import { navigationUtils } from '@/app/navigation/navigationUtils';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { useGorlinTheme } from '@/design';
import { setInitialCoordinatesSearchState } from '@/map/overlay/overlayActions';
import { PaperDivider, PaperIconItem } from '@/ui/paper';
import { OrvaneSearchBar } from './OrvaneSearchBar';
import { looksLikeCoordinates, readTypedPair } from './typedPair';

const STICKY = [0];

/** Finds a position by its coordinates. The search for names comes here too. */
const SearchMainScreen = () => {
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const [text, setText] = useState('');
  const searchCoordinates = (latitude?: number, longitude?: number) => {
    dispatch(setInitialCoordinatesSearchState(latitude, longitude));
  };
  const goBack = () => {
    Keyboard.dismiss();
    navigationUtils.goBack();
  };

  return (
    <ScrollView
      style={{ backgroundColor: surface }}
      stickyHeaderIndices={STICKY}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    >
      <OrvaneSearchBar
        textInputValue={text}
        placeholder={t('search_in_orvane')}
        onTextChange={setText}
        onBackPress={goBack}
      />
      {text === '' ? (
        <PaperIconItem
          primaryIcon="target"
          secondaryIcon="chevron-right"
          title={t('search_by_coordinates').toUpperCase()}
          titleNumberOfLines={1}
          onPrimaryPress={() => searchCoordinates()}
          onSecondaryPress={() => searchCoordinates()}
          testID="OrvaneSearch/SEARCH_BY_COORDINATES_BUTTON"
        />
      ) : null}
      {looksLikeCoordinates(text) ? (
        <PaperIconItem
          primaryIcon="magnify"
          title={t('search_with_coordinates', { item: text })}
          onPrimaryPress={() => searchCoordinates(...readTypedPair(text))}
        />
      ) : null}
      <PaperDivider />
    </ScrollView>
  );
};
export default SearchMainScreen;
