/*
 * Offers a set of place categories as round buttons that wrap onto further lines. Choice and order
 * come from the imported list; the name of an entry is its key, picks its icon and is what the
 * caller receives, so it must be unique in that list.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n/texts';
import { PaperButtonRound } from '@/ui/paper';
import type { PlaceCategory } from '../places/categories';
import { PLACE_CATEGORIES_ICONS } from '../places/icons/categoryPictures';
import { AVAILABLE_CATEGORIES_FOR_SEARCH_BY_CATEGORIES_BAR } from '../places/placeDefaults';

/** Finds what boaters need most, without typing. */
export const SearchByCategories = ({ onPress }: { onPress: (category: PlaceCategory) => void }) => (
  <View style={styles.chips}>
    {AVAILABLE_CATEGORIES_FOR_SEARCH_BY_CATEGORIES_BAR.map(({ name, translationKey }) => (
      <PaperButtonRound
        key={name}
        text={t(translationKey)}
        iconImageSrc={PLACE_CATEGORIES_ICONS[name]}
        containerStyle={styles.chip}
        textStyle={styles.name}
        onPress={() => onPress(name)}
      />
    ))}
  </View>
);

/**
 * The limit on the name keeps a long translation from growing wider than its chip.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, padding: 16 },
  chip: { paddingHorizontal: 12 },
  name: { maxWidth: '100%' },
});
