import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getNearbyFeatureLabels } from '@/chart/selection/knownItems';
import { selectItemToHighlight } from '@/chart/selection/selectionActions';
import {
  getSelectionChartFeaturesAround,
  getSelectionFeaturesAround,
} from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { NearbyCardWithActionBar } from './NearbyCardWithActionBar';
import type { Neighbour } from './useFeatureAsFull';

/** Tells neighbours apart by whatever they are known by. */
const keyOf = (neighbour: Neighbour, index: number) => {
  const { _id, navily_id, tide_id } = ('properties' in neighbour && neighbour.properties) || {};
  return String(_id ?? navily_id ?? tide_id ?? index);
};

/** All neighbours of one kind. The one that is open is pointed at on the chart. */
export const NearbyItemsInspector = ({ group }: { group: string }) => {
  const dispatch = useAppDispatch();
  const around = useSelector(getSelectionFeaturesAround);
  const chartObjects = useSelector(getSelectionChartFeaturesAround);
  const [open, setOpen] = useState<Neighbour>();
  const neighbours: Neighbour[] =
    getNearbyFeatureLabels(around, chartObjects).find(({ key }) => key === group)?.items ?? [];

  useEffect(() => {
    dispatch(selectItemToHighlight(null));
  }, [dispatch]);

  const toggle = (pressed: Neighbour) => {
    const next = pressed === open ? undefined : pressed;
    setOpen(next);
    dispatch(selectItemToHighlight(next ?? null));
  };
  return neighbours.map((neighbour, index) => (
    <NearbyCardWithActionBar
      key={keyOf(neighbour, index)}
      neighbour={neighbour}
      isExpanded={neighbour === open}
      onPress={toggle}
    />
  ));
};
