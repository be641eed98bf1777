import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserId } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinDivider, GorlinHeader, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { getLocalAndNavilyCommentsForPlace, type PlaceComment } from '../partner/partnerComments';
import { OrvaneNavilyPlaceReviewItem } from './OrvaneNavilyPlaceReviewItem';
import { commentActions, commentOwnerActions, EDIT_REVIEW, PLACE_COMMENT_DOWNVOTE } from './reviewActions';
import { deleteReview, putPublicPlaceReviewReaction } from './reviewPublicPlace';

const Comment = ({ entry }: { entry: PlaceComment }) => {
  const dispatch = useAppDispatch();
  const isOwn = useSelector(getUserId) === entry.localUserId;
  const { author, comment, score, updated_at, localUserId, localCommentId = '', placeId = '' } = entry;
  const act = (action: string) => {
    if (action === EDIT_REVIEW) {
      navigationUtils.navigate('PublicPlacesEditReviewScreen');
    } else if (isOwn) {
      dispatch(deleteReview(placeId, localCommentId));
    } else {
      dispatch(putPublicPlaceReviewReaction(placeId, localCommentId, PLACE_COMMENT_DOWNVOTE));
    }
  };
  const actions = isOwn ? commentOwnerActions : commentActions;
  return (
    <View style={styles.entry}>
      <OrvaneNavilyPlaceReviewItem
        {...{ author, comment, score, updated_at }}
        // The partner's users are no business of ours.
        actionItems={localUserId ? actions : undefined}
        onActionPress={act}
      />
    </View>
  );
};

/** All that is said of the selected place, each word of it. */
export const FullCommentListScreen = () => {
  const navigation = useNavigation();
  const { bottom, left, right } = useSafeAreaInsets();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const comments = useSelector(getLocalAndNavilyCommentsForPlace);
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader title={t('user_reviews')} backAction={navigation.goBack} />,
    });
  }, [navigation]);
  return (
    <FlatList
      data={comments}
      keyExtractor={({ localCommentId, updated_at }, index) => localCommentId ?? `${updated_at} ${index}`}
      renderItem={({ item }) => <Comment entry={item} />}
      ItemSeparatorComponent={GorlinDivider}
      style={{ backgroundColor: surface }}
      contentContainerStyle={{ paddingBottom: bottom, paddingLeft: left, paddingRight: right }}
    />
  );
};
export default FullCommentListScreen;

const styles = StyleSheet.create({ entry: { paddingHorizontal: 16, paddingVertical: 12 } });
