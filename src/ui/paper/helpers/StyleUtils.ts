import { StyleSheet } from 'react-native';

export const StyleUtils = StyleSheet.create({
  centerContents: { alignItems: 'center', justifyContent: 'center' },
});
