import { useSelector } from 'react-redux';
import { kindOf } from '@/chart/selection/featureKinds';
import { findItem, getSelectionTypeByFeature } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { MapFeature } from '@/chart/selection/selectionActions';
import type { RootState } from '@/core/store/types';

/** Without properties, an object of the chart or a whole record already. */
export type Neighbour = MapFeature | SelectedItem;

const isFeature = (neighbour: Neighbour): neighbour is MapFeature =>
  'properties' in neighbour && Boolean(neighbour.properties);

/** The record behind a feature of the chart, as it is in its list now. */
const useFeatureAsFull = (neighbour: Neighbour): SelectedItem | undefined =>
  useSelector((state: RootState) => (isFeature(neighbour) ? findItem(state, neighbour) : neighbour));

/** The same, or what the feature itself tells of an item that has gone from its list. */
export const useNeighbour = (neighbour: Neighbour): SelectedItem => {
  const item = useFeatureAsFull(neighbour);
  if (item) {
    return item;
  }
  if (!isFeature(neighbour)) {
    return neighbour;
  }
  const { properties, ...rest } = neighbour;
  return { ...rest, ...properties, item_type: getSelectionTypeByFeature(kindOf(neighbour) ?? '') };
};
