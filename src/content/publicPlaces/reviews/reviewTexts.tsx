import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { OrvaneUtilityStars, RatingWithScore } from './OrvaneUtilityStars';

/** Each word by itself, so that a row can break between them. */
const Words = ({ text, color }: { text: string; color?: string }) =>
  text.split(' ').map((word, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the same word may stand twice, in a fixed order
    <GorlinText key={index} variant={TextVariant.BodyRegular} color={color}>
      {`${word} `}
    </GorlinText>
  ));

interface Props {
  score?: number;
  comment?: string;
  style?: StyleProp<ViewStyle>;
}

/** Stars, and right behind them what was said. */
export const PublicPlacesReviewStarAndTextBlock = ({ score, comment, style }: Props) => (
  <View style={[styles.words, style]}>
    <OrvaneUtilityStars count={score} size={18} showUnselected />
    {comment ? <Words text={comment} /> : null}
  </View>
);

interface CommentProps extends Props {
  /** A longer comment is cut there. */
  maxCommentLength?: number;
  textWrapperStyle?: StyleProp<TextStyle & ViewStyle>;
}

/** What was said, whole or its beginning, and the stars below. */
export const NavilyPlaceReviewStarAndTextBlock = memo(function NavilyPlaceReviewStarAndTextBlock({
  score,
  comment = '',
  maxCommentLength,
  style,
  textWrapperStyle,
}: CommentProps) {
  const { colors } = useComposedTheme();
  const isLong = maxCommentLength !== undefined && comment.length > maxCommentLength;
  return (
    <View style={style}>
      {isLong ? (
        <View style={[styles.words, textWrapperStyle]}>
          <Words text={`${comment.replace(/[\r\n]+/g, ' ').slice(0, maxCommentLength)}...`} />
          <Words text={`(${t('read_more')})`} color={colors.universalBlue} />
        </View>
      ) : null}
      {comment && !isLong ? (
        <GorlinText variant={TextVariant.BodyRegular} style={textWrapperStyle}>
          {comment}
        </GorlinText>
      ) : null}
      <RatingWithScore score={score} containerStyle={styles.rating} />
    </View>
  );
});

const styles = StyleSheet.create({
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  rating: { marginTop: 8 },
});
