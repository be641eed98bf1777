import { StyleSheet, View } from 'react-native';
import { ButtonTextShape, GorlinButton, GorlinCheckbox, GorlinText, TextVariant } from '@/design';
import { FOR_FINGERS } from '@/design/touch/holdsControls';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { i18n, t } from '@/i18n/texts';
import { PaperDropdown } from '@/ui/paper';
import type { TagChoice } from '../contributedPlace';
import { availableCategories, type CategoryChoice } from '../publicPlaceFields';
import { PublicPlaceContributeCategory as ids } from './contributionTestIds';
import { NavilyOverview, StepForm } from './formParts';

interface Props {
  selectedCategory: CategoryChoice | undefined;
  categoryTags: TagChoice[];
  /** Told the position in `availableCategories`. */
  onCategoryChange: (index: number) => void;
  onTagsChange: (tags: TagChoice[]) => void;
  onNextPress: (category: CategoryChoice, tags: TagChoice[]) => void;
}

/** Asks what kind of place it is, and what there is. */
export const PublicPlacesCategory = ({
  selectedCategory,
  categoryTags,
  onCategoryChange,
  onTagsChange,
  onNextPress,
}: Props) => {
  const categories = availableCategories(i18n).map(({ value, category_id }) => ({
    label: value,
    value: category_id,
  }));
  const flip = (name: string) =>
    onTagsChange(
      categoryTags.map((tag) => (tag.name === name ? { name, isSelected: !tag.isSelected } : tag)),
    );
  return (
    <StepForm step={3}>
      <NavilyOverview text={t('public_place_category_selection_overview')} />
      <PaperDropdown
        label={t('place_category_select')}
        options={categories}
        value={selectedCategory?.category_id}
        onChange={(id) => onCategoryChange(categories.findIndex(({ value }) => value === id))}
      />
      <View>
        {categoryTags.map(({ name, isSelected }) => (
          <TouchSurface {...FOR_FINGERS} key={name} style={styles.tag} onPress={() => flip(name)}>
            <GorlinCheckbox
              value={isSelected}
              accessibilityLabel={i18n.lookUp(name)}
              onPress={() => flip(name)}
            />
            <GorlinText variant={TextVariant.BodyRegular}>{i18n.lookUp(name)}</GorlinText>
          </TouchSurface>
        ))}
      </View>
      <GorlinButton
        text={t('next')}
        shape={ButtonTextShape.Lozenge}
        disabled={!selectedCategory}
        onPress={() => selectedCategory && onNextPress(selectedCategory, categoryTags)}
        testID={ids.NEXT_BUTTON}
      />
    </StepForm>
  );
};

const styles = StyleSheet.create({
  tag: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
});
