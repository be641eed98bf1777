import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import {
  getSortedReviews,
  getUserReview,
  haveReviewedPublicPlaceSelection,
} from '@/chart/selection/selectionSelectors';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserData } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinText, TextVariant } from '@/design';
import { WeatherForecastCard } from '@/features/weather/card/WeatherForecastCard';
import { t } from '@/i18n/texts';
import { PLACE_CATEGORIES_MAP } from '../../places/categories';
import { PLACE_TYPES } from '../../places/place';
import { getLocalAndNavilyCommentsForPlace } from '../partner/partnerComments';
import type { NavilyPlace } from '../partner/partnerPlace';
import type { PublicPlaceDetails } from '../publicPlace';
import { NavilyCommentList } from '../reviews/NavilyCommentList';
import { PublicPlaceReviewList } from '../reviews/PublicPlaceReviewList';
import { canBeRated, PublicPlacesYourReview } from '../reviews/PublicPlacesYourReview';
import { ReviewSummary } from '../reviews/ReviewSummary';
import {
  deleteReview,
  putPublicPlaceReviewReaction,
  putReviewAndGoToEditReviewScreen,
} from '../reviews/reviewPublicPlace';
import { NavilySeabeds } from './NavilySeabeds';
import { hasOwnPhotos, OrvaneBottomSheetImageThumbnails } from './OwnPhotos';
import { NavilyAmenities, NavilyImageList, NavilyInfoItems, NavilySectionHeader } from './partnerFacts';

/** As long as a comment is in the row of comments. */
const SHORT_COMMENT = 100;

const openGallery = () => navigationUtils.navigate('GalleryOverviewScreen');
const openComments = () => navigationUtils.navigate('FullCommentListScreen');
const openEditor = () => navigationUtils.navigate('PublicPlacesEditReviewScreen');

const OrvaneBottomSheetNotes = ({ item: { description, item_type } }: { item: PublicPlaceDetails }) =>
  description ? (
    <View style={styles.notes}>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t(item_type === PLACE_TYPES.PUBLIC_PLACE ? 'introduction' : 'notes')}
      </GorlinText>
      <GorlinText variant={TextVariant.BodyRegular}>{description}</GorlinText>
    </View>
  ) : null;

const YourReview = ({ item }: { item: PublicPlaceDetails }) => {
  const dispatch = useAppDispatch();
  return (
    <PublicPlacesYourReview
      item={item}
      user={useSelector(getUserData)}
      userReview={useSelector(getUserReview)}
      isReviewed={useSelector(haveReviewedPublicPlaceSelection)}
      onCreateReviewPress={(score) => dispatch(putReviewAndGoToEditReviewScreen(score, item._id ?? ''))}
      onEditReview={openEditor}
      onDeleteReview={(placeId, reviewId) => dispatch(deleteReview(placeId, reviewId))}
    />
  );
};

/** What our own users tell of a place. */
const CommunityContent = ({ item }: { item: PublicPlaceDetails }) => {
  const dispatch = useAppDispatch();
  const user = useSelector(getUserData);
  const sortedReviews = useSelector(getSortedReviews);
  const hasOthers = sortedReviews.length > 0;
  return (
    <>
      <FullInspectorContentSection withPadding>
        <WeatherForecastCard shortTermForecast withPadding={false} />
      </FullInspectorContentSection>
      {hasOwnPhotos(item) ? (
        <FullInspectorContentSection withPadding>
          <OrvaneBottomSheetImageThumbnails item={item} onImagePress={openGallery} />
        </FullInspectorContentSection>
      ) : null}
      {item.description ? (
        <FullInspectorContentSection withPadding>
          <OrvaneBottomSheetNotes item={item} />
        </FullInspectorContentSection>
      ) : null}
      {item.reviews?.length ? (
        <FullInspectorContentSection withPadding>
          <ReviewSummary item={item} />
        </FullInspectorContentSection>
      ) : null}
      {canBeRated(item, user) ? (
        <FullInspectorContentSection withPadding isLast={!hasOthers}>
          <YourReview item={item} />
        </FullInspectorContentSection>
      ) : null}
      {hasOthers ? (
        <FullInspectorContentSection withPadding isLast>
          <PublicPlaceReviewList
            item={item}
            user={user}
            sortedReviews={sortedReviews}
            onReportPress={(...vote) => dispatch(putPublicPlaceReviewReaction(...vote))}
          />
        </FullInspectorContentSection>
      ) : null}
    </>
  );
};

/** What the partner's cruising guide tells of a place, and all reviews together. */
const PartnerContent = ({ item, guide }: { item: PublicPlaceDetails; guide: NavilyPlace }) => {
  const { medias = [], seabeds = [], amenities = [] } = guide;
  const comments = useSelector(getLocalAndNavilyCommentsForPlace);
  return (
    <FullInspectorContentSection withPadding isLast>
      <View style={styles.blocks}>
        <OrvaneBottomSheetNotes item={item} />
        <NavilySectionHeader />
        <NavilyImageList images={medias} />
        {item.category === PLACE_CATEGORIES_MAP.ANCHORING ? <NavilySeabeds seabeds={seabeds} /> : null}
        {item.category === PLACE_CATEGORIES_MAP.MARINA ? <NavilyInfoItems navilyData={guide} /> : null}
        <NavilyAmenities items={amenities} />
        <NavilyCommentList
          comments={comments}
          onReadFullComment={openComments}
          maxCommentLength={SHORT_COMMENT}
        />
        {item._id ? <YourReview item={item} /> : null}
      </View>
    </FullInspectorContentSection>
  );
};

/** All about a place that everybody sees, and what the geocoder has found. */
const PublicPlaceContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const item: PublicPlaceDetails = selectedItem;
  return item.navilyData ? (
    <PartnerContent item={item} guide={item.navilyData} />
  ) : (
    <CommunityContent item={item} />
  );
};
export default PublicPlaceContent;

const styles = StyleSheet.create({ notes: { gap: 8 }, blocks: { gap: 24 } });
