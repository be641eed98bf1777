import { StyleSheet, View } from 'react-native';
import { GorlinCircularProgress } from '@/design';

/** Lies over a screen and takes its touches, until what the user has asked for is done. */
export const BusyCover = () => (
  <View style={styles.cover}>
    <GorlinCircularProgress loop />
  </View>
);

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#00000066',
  },
});
