import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinHeader, GorlinInput, GorlinListItem, GorlinListItemMiddle, GorlinSection } from '@/design';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { findByLabel, type PropertyItem } from '../graph/properties';

export interface TrackVariablesParams {
  subtitle?: string;
  onSelect?: (value: string) => void;
  listItems: PropertyItem[];
}

/** Everything that a graph of a track can show. */
const TrackVariablesScreen = () => {
  const { params } = useRoute<RouteProp<{ screen: TrackVariablesParams | undefined }, 'screen'>>();
  const { subtitle, onSelect, listItems = [] } = params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [typed, setTyped] = useState('');
  const choose = (value: string) => {
    onSelect?.(value);
    navigationUtils.goBack();
  };
  return (
    <ScreenWrapper>
      <GorlinHeader
        title={t('select_data_set')}
        description={subtitle}
        expanded
        closeAction={navigationUtils.goBack}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{ paddingBottom: bottom }}>
        <View style={styles.search}>
          <GorlinInput placeholder={t('find_variable')} value={typed} onChangeText={setTyped} />
        </View>
        <GorlinSection title={t('select_data')} />
        <View style={styles.list}>
          {findByLabel(listItems, typed).map(({ label, value }) => (
            <GorlinListItem
              key={value}
              middleComponent={<GorlinListItemMiddle title={label} />}
              onPress={() => choose(value)}
            />
          ))}
        </View>
      </ScrollView>
    </ScreenWrapper>
  );
};
export default TrackVariablesScreen;

const styles = StyleSheet.create({
  search: { padding: 16 },
  list: { gap: 6 },
});
