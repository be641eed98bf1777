import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { PlaceComment } from '../partner/partnerComments';
import { NavilyPlaceReviewStarAndTextBlock } from './reviewTexts';
import { type ReviewMenu, UserAvatarAndDetails } from './writers';

interface Props extends ReviewMenu, Pick<PlaceComment, 'author' | 'comment' | 'score' | 'updated_at'> {
  maxCommentLength?: number;
  bottomBlockStyle?: StyleProp<ViewStyle>;
  textWrapperStyle?: StyleProp<TextStyle & ViewStyle>;
}

/** What a boater says of a place, ours or the partner's. */
export const OrvaneNavilyPlaceReviewItem = ({
  author = {},
  comment,
  score,
  updated_at,
  maxCommentLength,
  bottomBlockStyle,
  textWrapperStyle,
  ...menu
}: Props) => (
  <View>
    <UserAvatarAndDetails
      imageUrl={author.avatarUrl}
      authorName={[author.firstName, author.lastName].filter(Boolean).join(' ')}
      boat={author.boat}
      updated_at={updated_at}
      {...menu}
    />
    <NavilyPlaceReviewStarAndTextBlock
      score={score}
      comment={comment}
      maxCommentLength={maxCommentLength}
      style={bottomBlockStyle ?? styles.below}
      textWrapperStyle={textWrapperStyle}
    />
  </View>
);

const styles = StyleSheet.create({ below: { marginLeft: 70 } });
