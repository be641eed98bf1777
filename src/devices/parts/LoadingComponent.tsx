import { StyleSheet, View } from 'react-native';
import { GorlinCircularProgress, GorlinCircularProgressSize } from '@/design';

/** Busy, in the middle of its place. */
export const LoadingComponent = () => (
  <View style={styles.place}>
    <GorlinCircularProgress loop size={GorlinCircularProgressSize.Small} />
  </View>
);

const styles = StyleSheet.create({ place: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
