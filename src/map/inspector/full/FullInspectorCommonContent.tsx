import { View } from 'react-native';
import { useSelector } from 'react-redux';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { PLACE_TYPES } from '@/content/places/place';
import { isTrack } from '@/content/tracks/track';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { getValidLocation } from '@/core/location/locationState';
import { getAutoRouteAverageCruiseSpeedSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { useGorlinTheme } from '@/design';
import { ActionBar } from '../actions/ActionBar';
import { MiniInspectorControl } from '../content/MiniInspectorControl';
import { AverageDataSets } from './AverageDataSets';
import { SummaryRow } from './SummaryRow';
import { getSummary } from './summary';

const ONLINE_TYPES: (string | undefined)[] = [
  PLACE_TYPES.PUBLIC_PLACE,
  PLACE_TYPES.PUBLIC_PLACE_PARTIAL,
  PLACE_TYPES.NAVILY_PUBLIC_PLACE,
];

const Summary = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const boat = useSelector(getValidLocation);
  const unit = useSelector(getVerticalUnitsSetting);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  const { geometry } = selectedItem;
  const blocks = boat && geometry ? getSummary({ boat, geometry, unit, speed }) : [];
  if (blocks.length === 0) {
    return null;
  }
  return isTrack(selectedItem) && selectedItem.sensor_data ? (
    <AverageDataSets {...selectedItem} />
  ) : (
    <SummaryRow blocks={blocks} />
  );
};

/** What every item has: the way there, and what can be done with it. */
export const FullInspectorCommonContent = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const isOffline = !useSelector(getIsInternetReachable);
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={{ backgroundColor: surface }}>
      <Summary selectedItem={selectedItem} />
      <ActionBar selectedItem={selectedItem} />
      {isOffline && ONLINE_TYPES.includes(selectedItem.item_type) ? <MiniInspectorControl /> : null}
    </View>
  );
};
