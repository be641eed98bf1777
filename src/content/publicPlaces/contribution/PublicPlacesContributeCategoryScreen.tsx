import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { i18n, t } from '@/i18n/texts';
import { availableCategories, availableTagsForCategory } from '../publicPlaceFields';
import { setPublicPlaceCategoryAndTagsAndGoToMeta } from './contributePlace';
import { getNewPlaceCategory, getNewPlaceCategoryTags } from './contributionState';
import { useStepHeader } from './formParts';
import { PublicPlacesCategory } from './PublicPlacesCategory';

const PublicPlacesContributeCategoryScreen = () => {
  const dispatch = useAppDispatch();
  const [category, setCategory] = useState(useSelector(getNewPlaceCategory));
  const [tags, setTags] = useState(useSelector(getNewPlaceCategoryTags));
  useStepHeader(t('public_place_category_selection_title'));
  const choose = (index: number) => {
    const chosen = availableCategories(i18n)[index];
    // The same one again keeps what has been ticked.
    if (chosen && chosen.category_id !== category?.category_id) {
      setCategory(chosen);
      setTags(availableTagsForCategory(chosen.category_id).map((name) => ({ name, isSelected: false })));
    }
  };
  return (
    <PublicPlacesCategory
      selectedCategory={category}
      categoryTags={tags}
      onCategoryChange={choose}
      onTagsChange={setTags}
      onNextPress={(...chosen) => dispatch(setPublicPlaceCategoryAndTagsAndGoToMeta(...chosen))}
    />
  );
};
export default PublicPlacesContributeCategoryScreen;
