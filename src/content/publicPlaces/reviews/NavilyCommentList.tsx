import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { Strip } from '@/design/strip/Strip';
import { t } from '@/i18n/texts';
import type { PlaceComment } from '../partner/partnerComments';
import { OrvaneNavilyPlaceReviewItem } from './OrvaneNavilyPlaceReviewItem';

interface Props {
  comments?: readonly PlaceComment[];
  onReadFullComment: () => void;
  maxCommentLength?: number;
}

/** What everybody says of a place, side by side. A press leads to the whole texts. */
export const NavilyCommentList = memo(function NavilyCommentList({
  comments = [],
  onReadFullComment,
  maxCommentLength,
}: Props) {
  const { gorlinChips } = useGorlinTheme().theme;
  return comments.length > 0 ? (
    <View>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('user_reviews')}
      </GorlinText>
      <Strip contentContainerStyle={styles.strip}>
        {comments.map(({ author, comment, score, updated_at, localCommentId }, index) => (
          <GorlinRipple
            key={localCommentId ?? `${updated_at} ${index}`}
            onPress={onReadFullComment}
            borderRadius={8}
            containerStyle={{ borderWidth: 1, borderColor: gorlinChips.UI1Default.strokeOn }}
            style={styles.card}
          >
            <OrvaneNavilyPlaceReviewItem
              {...{ author, comment, score, updated_at, maxCommentLength }}
              bottomBlockStyle={styles.below}
            />
          </GorlinRipple>
        ))}
      </Strip>
    </View>
  ) : null;
});

const styles = StyleSheet.create({
  strip: { gap: 12, paddingVertical: 12 },
  card: { maxWidth: 300, height: 200, paddingHorizontal: 12, overflow: 'hidden' },
  below: { marginLeft: 0 },
});
