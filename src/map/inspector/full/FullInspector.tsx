import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { MiniInspectorSelectionType as Kind } from '@/chart/selection/featureKinds';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getFeaturesAroundMode } from '@/chart/selection/selectionSelectors';
import { getSpeedUnit } from '@/core/settings/selectors';
import { useGorlinTheme } from '@/design';
import type { SheetMoves } from '@/map/sheet/sheetRow';
import { useBeginAtTop } from '@/map/sheet/useBeginAtTop';
import { ChartObjectContent } from '../content/ChartObjectContent';
import { PlaceContent } from '../content/PlaceContent';
import { RadarContent } from '../content/RadarContent';
import { contentKindOf } from '../contentKind';
import { NearbyItemsInspector } from '../nearby/NearbyItemsInspector';
import { useInspectedItem } from '../useInspectedItem';
import { FullInspectorCommonContent } from './FullInspectorCommonContent';
import { GeneralInfo } from './GeneralInfo';
import { PinnedContent } from './PinnedContent';

type Content = ComponentType<{ selectedItem: SelectedItem }>;

const MetadataContent: Content = ({ selectedItem }) => (
  <ChartObjectContent attributes={selectedItem.attributes ?? []} />
);
const VesselContent: Content = ({ selectedItem }) => (
  <RadarContent item={selectedItem} speedUnit={useSelector(getSpeedUnit)} />
);

/** What each kind of item tells of itself. Public places, search results, routes and tracks get their lines here. */
const CONTENTS: Partial<Record<Kind, Content>> = {
  [Kind.Place]: PlaceContent,
  [Kind.HomeHarbor]: PlaceContent,
  [Kind.Metadata]: MetadataContent,
  [Kind.VesselMoving]: VesselContent,
  [Kind.VesselStill]: VesselContent,
  [Kind.PinnedLocation]: PinnedContent,
};

/** Everything about what is selected, or its neighbours of one kind. */
export const FullInspector = ({ scrollContainerTo }: Partial<SheetMoves>) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const item = useInspectedItem();
  const group = useSelector(getFeaturesAroundMode);

  // Of a place that is saved meanwhile, the cloud's id alone is new. Points and chart objects have none.
  const identity = item?.client_id || item?._id || item?.geometry;
  useBeginAtTop(scrollContainerTo, identity, group);

  if (!item) {
    return null;
  }
  const kind = contentKindOf(item);
  const Content = kind === undefined ? undefined : CONTENTS[kind];
  return (
    <View style={[styles.body, { backgroundColor: surface }]}>
      {group ? (
        <NearbyItemsInspector group={group} />
      ) : (
        <>
          <FullInspectorCommonContent selectedItem={item} />
          <View style={styles.content}>{Content ? <Content selectedItem={item} /> : null}</View>
          <GeneralInfo {...item} />
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ body: { flexGrow: 1 }, content: { paddingVertical: 8 } });
