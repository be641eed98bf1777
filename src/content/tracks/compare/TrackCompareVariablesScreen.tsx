import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { RootState } from '@/core/store/types';
import {
  GorlinHeader,
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinInput,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinSection,
  GorlinTextButton,
} from '@/design';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { ReorderableRows } from '../../routes/editor/pointForm/ReorderableRows';
import {
  findByLabel,
  type PropertyItem,
  phoneProperties,
  sortLabelValueArray,
  tripProperties,
} from '../graph/properties';
import { getSelectedStructure, getSelectedTrack } from '../selectedTrack';
import { MAX_GRAPHS_TO_COMPARE } from './comparedFields';

export interface TrackCompareVariablesParams {
  subtitle?: string;
  /** The fields that are compared now, in their order. */
  graphs: readonly string[];
  onSelect: (fields: string[]) => void;
}

const offeredProperties = (state: RootState): PropertyItem[] => {
  const track = getSelectedTrack(state);
  const ofTrip = tripProperties(getSelectedStructure(state));
  const offered = ofTrip.length > 0 || !track ? ofTrip : phoneProperties(track);
  return sortLabelValueArray(offered);
};

/** What is compared, and what else there is. */
interface Choice {
  compared: PropertyItem[];
  available: PropertyItem[];
  /** What the lower list shows: what was found last, with what was taken out since. */
  shown: PropertyItem[];
}

const beginWith = (offered: PropertyItem[], fields: readonly string[]): Choice => {
  const compared = fields.flatMap((field) => offered.find(({ value }) => value === field) ?? []);
  const available = offered.filter((entry) => !compared.includes(entry));
  return { compared, available, shown: available };
};

const ROW_HEIGHT = 62;

interface RowProps {
  entry: PropertyItem;
  icon: GorlinIconsType;
  onPress: () => void;
}
const Row = ({ entry, icon, onPress }: RowProps) => (
  <GorlinListItem
    middleComponent={<GorlinListItemMiddle title={entry.label} />}
    rightComponent={<GorlinIcon name={icon} />}
    onPress={onPress}
  />
);

/** Where the user chooses what to compare, and in which order. */
const TrackCompareVariablesScreen = () => {
  const { params } = useRoute<RouteProp<{ screen: TrackCompareVariablesParams | undefined }, 'screen'>>();
  const { subtitle, graphs = [], onSelect } = params ?? {};
  const { bottom } = useSafeAreaInsets();
  const offered = useSelector(offeredProperties, () => true);
  const [{ compared, available, shown }, setChoice] = useState(() => beginWith(offered, graphs));
  const [typed, setTyped] = useState('');

  const find = (text: string) => {
    setTyped(text);
    setChoice({ compared, available, shown: findByLabel(available, text) });
  };
  const add = (entry: PropertyItem) => {
    if (compared.length >= MAX_GRAPHS_TO_COMPARE) {
      dialogWithMessage(t('compared_data_gotmax'));
      return;
    }
    const isOther = (other: PropertyItem) => other !== entry;
    setChoice({
      compared: [...compared, entry],
      available: available.filter(isOther),
      shown: shown.filter(isOther),
    });
  };
  const remove = (entry: PropertyItem) =>
    setChoice({
      compared: compared.filter((other) => other !== entry),
      available: [...available, entry],
      shown: sortLabelValueArray([...shown, entry]),
    });
  const compare = () => {
    onSelect?.(compared.map(({ value }) => value));
    navigationUtils.goBack();
  };

  return (
    <ScreenWrapper>
      <GorlinHeader
        title={t('compare_data_sets')}
        description={subtitle}
        expanded
        closeAction={navigationUtils.goBack}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.list}>
        {compared.length > 0 ? (
          <GorlinSection title={t('compared_data', { num: compared.length, max: MAX_GRAPHS_TO_COMPARE })} />
        ) : null}
        <ReorderableRows
          items={compared}
          keyOf={({ value }) => value}
          rowHeight={ROW_HEIGHT}
          renderRow={(entry) => (
            <View style={styles.row}>
              <Row entry={entry} icon={GorlinIcons.Minus} onPress={() => remove(entry)} />
            </View>
          )}
          onDragBegin={() => {}}
          onDragEnd={(items) => setChoice({ compared: items, available, shown })}
        />
        <View style={styles.search}>
          <GorlinInput placeholder={t('find_variable')} value={typed} onChangeText={find} />
        </View>
        <GorlinSection title={t('compare_with_other_data')} />
        {shown.map((entry) => (
          <Row key={entry.value} entry={entry} icon={GorlinIcons.Add} onPress={() => add(entry)} />
        ))}
      </ScrollView>
      <GorlinTextButton
        text={t('compare')}
        disabled={compared.length === 0}
        onPress={compare}
        shadowElevation="E2"
        containerStyle={[styles.button, { bottom: bottom + 10 }]}
      />
    </ScreenWrapper>
  );
};
export default TrackCompareVariablesScreen;

const styles = StyleSheet.create({
  // The last row can be scrolled clear of the button.
  list: { paddingBottom: 96 },
  row: { flex: 1 },
  search: { padding: 16 },
  button: { position: 'absolute', left: 16, right: 16 },
});
