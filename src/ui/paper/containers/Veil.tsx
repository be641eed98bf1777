import { StyleSheet, View } from 'react-native';
import { useComposedTheme } from '../theme/composedTheme';

/** Fades the disabled control that it lies over, and takes its touches. */
export const Veil = () => {
  const { background } = useComposedTheme().colors;
  return <View style={[styles.veil, { backgroundColor: background }]} />;
};

const styles = StyleSheet.create({ veil: { ...StyleSheet.absoluteFill, zIndex: 1, opacity: 0.5 } });
