import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Input } from '@/design';
import { t } from '@/i18n/texts';
import { useFocusSoon } from '@/ui/screens/useFocusSoon';
import type { PublicPlaceDetails, PublicPlaceReview } from '../publicPlace';
import { OrvaneUtilityStars } from './OrvaneUtilityStars';
import { ReviewHeader } from './writers';

export interface RatingForm {
  score: number;
  comment?: string;
}

interface Props {
  /** What the user has said before. */
  selectedReview?: PublicPlaceReview;
  /** Stars that were given a moment ago, and that the cloud doesn't have. */
  givenScore?: number;
  selectedItem: PublicPlaceDetails | null;
  onChange: (form: RatingForm) => void;
}

/** Stars and a text. */
export const PublicPlacesRate = ({ selectedReview, givenScore = 0, selectedItem, onChange }: Props) => {
  const { user_first_name = '', user_last_name = '', comment, links } = selectedReview ?? {};
  const [form, setForm] = useState<RatingForm>({
    score: selectedReview?.score ?? givenScore,
    // Older versions have sent a blank for no comment.
    comment: comment === ' ' ? undefined : comment,
  });
  const input = useFocusSoon();
  const handleChange = (change: Partial<RatingForm>) => {
    const next = { ...form, ...change };
    setForm(next);
    onChange(next);
  };
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
      <ReviewHeader
        imageUrl={links?.profile_href}
        title={`${user_first_name} ${user_last_name}`}
        subtitle={t('public_post')}
      />
      <OrvaneUtilityStars
        count={form.score}
        size={36}
        showUnselected
        fullWidth
        onPress={(score) => handleChange({ score })}
      />
      <Input
        ref={input}
        multiline
        numberOfLines={3}
        placeholder={t('share_details_of_experience', { name: selectedItem?.name ?? '' })}
        accessibilityLabel={t('your_review')}
        value={form.comment ?? ''}
        onChangeText={(text) => handleChange({ comment: text })}
      />
    </ScrollView>
  );
};

const styles = StyleSheet.create({ column: { gap: 16, padding: 16 } });
