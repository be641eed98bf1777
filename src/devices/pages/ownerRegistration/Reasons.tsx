import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinIcons, GorlinText, useGorlinTheme } from '@/design';
import { own } from './formFields';

/** What owners get for registering. */
export const Reasons = () => {
  const { surface } = useGorlinTheme().theme.gorlinChips.BrandPrincipleDefault;
  return (['tip_1', 'tip_2', 'tip_3'] as const).map((tip) => (
    <View key={tip} style={styles.tip}>
      <GorlinIcon name={GorlinIcons.Tick} size={32} color={surface} />
      <GorlinText style={styles.text}>{own(tip)}</GorlinText>
    </View>
  ));
};

const styles = StyleSheet.create({
  tip: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});
