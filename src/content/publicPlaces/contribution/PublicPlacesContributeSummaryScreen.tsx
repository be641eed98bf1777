import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, GorlinDivider, GorlinText, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { PaperIconItem, PaperProgress } from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { OrvaneMapSnapshot } from '../../routes/lineEditor/save/MapSnapshot';
import { getTagsForPublicPlace } from '../contributedPlace';
import { computeTagString } from '../publicPlaceFields';
import { createPublicPlace } from './contributePlace';
import * as place from './contributionState';
import { PublicPlaceReviewContribution as ids } from './contributionTestIds';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

const ZOOM = 12;

const Row = ({ icon, title }: { icon: CommunityIconName; title: string }) => (
  <PaperIconItem primaryIcon={icon} title={title} containerStyle={styles.row} />
);

/** Shows all that will be sent. */
const PublicPlacesContributeSummaryScreen = () => {
  const dispatch = useAppDispatch();
  const isLoading = useSelector(place.getNewPlaceIsLoading);
  const position = useSelector(place.getNewPlaceGeometry)?.coordinates;
  const tags = getTagsForPublicPlace(useSelector(place.getNewPlaceCategoryTags));
  const styleURL = useSelector(getTelvarStyleURL);
  useStepHeader(t('public_place_review_contribution_title'));
  return (
    <StepForm step={5}>
      <PaperProgress active={isLoading} indeterminate />
      {position ? (
        <View style={styles.map}>
          <OrvaneMapSnapshot centerCoordinate={position} zoomLevel={ZOOM} styleURL={styleURL} />
        </View>
      ) : null}
      <NavilyOverview text={t('public_place_review_contribution_overview')} />
      <View>
        <Row icon="label" title={useSelector(place.getNewPlaceName)} />
        <Row icon="view-list" title={useSelector(place.getNewPlaceCategory)?.value ?? ''} />
        {tags.length > 0 ? (
          <>
            <GorlinDivider />
            <ScrollView horizontal style={styles.tags} contentContainerStyle={styles.tagLine}>
              <GorlinText variant={TextVariant.BodyRegular}>{computeTagString(tags, i18n)}</GorlinText>
            </ScrollView>
            <GorlinDivider />
          </>
        ) : null}
        <Row icon="phone" title={useSelector(place.getNewPlacePhone) || t('public_place_no_phone')} />
        <Row icon="web" title={useSelector(place.getNewPlaceWebsite) || t('public_place_no_website')} />
        <Row
          icon="label-outline"
          title={useSelector(place.getNewPlaceDescription) || t('public_place_no_introduction')}
        />
      </View>
      <GorlinButton
        text={t('submit')}
        shape={ButtonTextShape.Lozenge}
        disabled={isLoading}
        onPress={() => dispatch(createPublicPlace())}
        testID={ids.SUBMIT_BUTTON}
      />
    </StepForm>
  );
};
export default PublicPlacesContributeSummaryScreen;

const styles = StyleSheet.create({
  map: { height: 100 },
  row: { backgroundColor: 'transparent' },
  tags: { height: 100 },
  tagLine: { alignItems: 'center' },
});
