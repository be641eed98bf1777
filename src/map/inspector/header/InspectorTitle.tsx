import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { MiniInspectorSelectionType } from '@/chart/selection/chartItem';
import { chartItemOf } from '@/chart/selection/knownItems';
import { positionOf } from '@/chart/selection/selectedItem';
import { getFeaturesAroundMode, getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { GorlinText, SkeletonPlaceholderAnimation, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { localizeCoordinatesUnit } from '@/measures/readable';

const GROUP_PREFIX = 'nearby_';

const PositionTitle = ({ position }: { position?: Position }) => {
  const format = useSelector(getCoordinatesUnitSetting);
  if (!position) {
    return (
      <SkeletonPlaceholderAnimation>
        <View style={[styles.bar, styles.shortBar]} />
        <View style={[styles.bar, styles.longBar]} />
      </SkeletonPlaceholderAnimation>
    );
  }
  return (
    <GorlinText role="heading" variant={TextVariant.Header1} numberOfLines={2}>
      {localizeCoordinatesUnit(position, format, i18n, false).join('\n')}
    </GorlinText>
  );
};

/** Names what the sheet shows: the item, its position, or the group of its neighbours. */
export const InspectorTitle = () => {
  const item = useSelector(getSelectedItem);
  const group = useSelector(getFeaturesAroundMode);
  if (!item) {
    return null;
  }
  const isPin = chartItemOf(item)?.kind === MiniInspectorSelectionType.PinnedLocation;
  const name = group
    ? t('nearby_kind', { kind: i18n.lookUp(group.slice(GROUP_PREFIX.length)).toLowerCase() })
    : !isPin && (item.name || item.title);
  return name ? (
    <GorlinText role="heading" variant={TextVariant.Header1} numberOfLines={1}>
      {name}
    </GorlinText>
  ) : (
    <PositionTitle position={positionOf(item)} />
  );
};

const styles = StyleSheet.create({
  bar: { height: 16, marginVertical: 4, borderRadius: 4 },
  shortBar: { width: '55%' },
  longBar: { width: '80%' },
});
