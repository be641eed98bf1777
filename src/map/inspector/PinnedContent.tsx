/*
 * Puts the weather card above the neighbours of a point, both lists of which come from the store.
 * Pressing a single neighbour selects it, and pressing a group stores its key as the mode for the
 * features around.
 */
import { useSelector } from 'react-redux';
import { setFeaturesAroundMode } from '@/chart/selection/selectionActions';
import {
  getSelectionChartFeaturesAround,
  getSelectionFeaturesAround,
} from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { WeatherForecastCard } from '@/features/weather/card/WeatherForecastCard';
import { NearbyItems } from './NearbyItems';
import { selectNeighbour } from './neighbour';

/** What there is at a point without a thing of its own. The weather there comes first. */
const PinnedContent = () => {
  const dispatch = useAppDispatch();
  const featuresAround = useSelector(getSelectionFeaturesAround);
  const chartFeaturesAround = useSelector(getSelectionChartFeaturesAround);
  // One filled list is enough to show the neighbours. With both empty the whole block goes, its
  // heading included.
  return (
    <>
      <WeatherForecastCard />
      {featuresAround.length + chartFeaturesAround.length > 0 ? (
        <NearbyItems
          featuresAround={featuresAround}
          chartFeaturesAround={chartFeaturesAround}
          selectFeature={(item) => dispatch(selectNeighbour(item))}
          onExtendFeaturesAround={(key) => dispatch(setFeaturesAroundMode(key))}
        />
      ) : null}
    </>
  );
};
export default PinnedContent;
