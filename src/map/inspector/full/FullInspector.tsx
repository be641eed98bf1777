import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { type SheetMoves, useBeginAtTop } from '@/chart/modes/sheetRow';
import { chartItemOf } from '@/chart/selection/knownItems';
import { getFeaturesAroundMode } from '@/chart/selection/selectionSelectors';
import { useGorlinTheme } from '@/design';
import { NearbyItemsInspector } from '../nearby/NearbyItemsInspector';
import { useInspectedItem } from '../useInspectedItem';
import { FullInspectorCommonContent } from './FullInspectorCommonContent';
import { GeneralInfo } from './GeneralInfo';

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
  const { Content } = chartItemOf(item) ?? {};
  return (
    <View style={[styles.body, { backgroundColor: surface }]}>
      {group ? (
        <NearbyItemsInspector group={group} />
      ) : (
        <>
          <FullInspectorCommonContent selectedItem={item} />
          <View style={styles.content}>
            <Suspense>{Content ? <Content selectedItem={item} /> : null}</Suspense>
          </View>
          <GeneralInfo {...item} />
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ body: { flexGrow: 1 }, content: { paddingVertical: 8 } });
