import { StyleSheet, View } from 'react-native';
import { CHART_OBJECT_TYPES } from '@/chart/selection/selectedItem';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { ActionBar } from '../actions/ActionBar';
import { neighbourSubtitleOf } from '../itemTexts';
import { SpecialMark } from '../marks/SpecialMark';
import { preselectNeighbour, selectNeighbour } from './neighbourActions';
import { type Neighbour, useNeighbour } from './useFeatureAsFull';

interface Props {
  neighbour: Neighbour;
  isExpanded: boolean;
  onPress: (neighbour: Neighbour) => void;
}

/** One of a group of neighbours, with what can be done with it once it is pressed. */
export const NearbyCardWithActionBar = ({ neighbour, isExpanded, onPress }: Props) => {
  const dispatch = useAppDispatch();
  const { UI1Default, UI1Pressed } = useGorlinTheme().theme.gorlinChips;
  const item = useNeighbour(neighbour);
  const isChartObject = item.item_type === CHART_OBJECT_TYPES.CHART_OBJECT;
  const subtitle = neighbourSubtitleOf(item);
  return (
    <View style={[styles.card, { backgroundColor: UI1Default.surface }]}>
      <GorlinRipple
        aria-expanded={isExpanded}
        borderRadius={0}
        rippleColor={UI1Pressed.surface}
        style={styles.row}
        onPress={() => onPress(neighbour)}
      >
        <View>
          <SpecialMark selectedItem={item} />
        </View>
        <View style={styles.texts}>
          <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1}>
            {isChartObject ? item.description : item.name || item.title}
          </GorlinText>
          {subtitle ? (
            <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn} numberOfLines={1}>
              {subtitle}
            </GorlinText>
          ) : null}
        </View>
      </GorlinRipple>
      {isExpanded ? (
        <ActionBar
          selectedItem={item}
          isNearbyMode
          selectFeature={(selected) => dispatch(selectNeighbour(selected))}
          preselectSelectedItem={() => dispatch(preselectNeighbour(item))}
        />
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  card: { marginBottom: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingHorizontal: 16 },
  texts: { flex: 1 },
});
