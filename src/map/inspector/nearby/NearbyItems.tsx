import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getNearbyFeatureLabels } from '@/chart/selection/knownItems';
import { type SelectedItem, startOf } from '@/chart/selection/selectedItem';
import type { MapFeature } from '@/chart/selection/selectionActions';
import { getValidLocation } from '@/core/location/locationState';
import { getAutoRouteAverageCruiseSpeedSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { neighbourSubtitleOf } from '../itemTexts';
import { NearbyCardWithRedirect } from './NearbyCardWithRedirect';
import { travelTo } from './travel';
import { type Neighbour, useNeighbour } from './useFeatureAsFull';

interface CardProps {
  selectedFeature: Neighbour;
  onPress: (item: SelectedItem) => void;
  withDivider: boolean;
}

const NearbyCardWithRedirectWrapper = ({ selectedFeature, onPress, withDivider }: CardProps) => {
  const item = useNeighbour(selectedFeature);
  const boat = useSelector(getValidLocation);
  const unit = useSelector(getVerticalUnitsSetting);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  return (
    <NearbyCardWithRedirect
      selectedItem={item}
      featureLabel={item.title || item.name || item.description || ''}
      description={neighbourSubtitleOf(item)}
      {...travelTo(startOf(item), { boat, unit, speed })}
      withDivider={withDivider}
      onPress={() => onPress(item)}
    />
  );
};

interface Props {
  featuresAround: MapFeature[];
  chartFeaturesAround: SelectedItem[];
  selectFeature: (item: SelectedItem) => void;
  /** Opens a group by its key. */
  onExtendFeaturesAround: (key: string) => void;
}

/** What lies around a point: single things to go to, then groups to look into. */
export const NearbyItems = ({
  featuresAround,
  chartFeaturesAround,
  selectFeature,
  onExtendFeaturesAround,
}: Props) => {
  const groups = getNearbyFeatureLabels(featuresAround, chartFeaturesAround);
  const single = groups.filter(({ count }) => count === 1);
  const several = groups.filter(({ count }) => count > 1);
  return (
    <>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.title}>
        {t('nearby')}
      </GorlinText>
      {single.flatMap(({ key, items }, index) =>
        items.map((item) => (
          <NearbyCardWithRedirectWrapper
            key={key}
            selectedFeature={item}
            onPress={selectFeature}
            withDivider={index < single.length - 1 || several.length > 0}
          />
        )),
      )}
      {several.map(({ key, label }, index) => (
        <NearbyCardWithRedirect
          key={key}
          featureLabel={label}
          withDivider={index < several.length - 1}
          onPress={() => onExtendFeaturesAround(key)}
        />
      ))}
    </>
  );
};

const styles = StyleSheet.create({
  title: { height: 48, paddingHorizontal: 16, lineHeight: 48, opacity: 0.5 },
});
