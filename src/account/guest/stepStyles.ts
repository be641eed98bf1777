import { StyleSheet } from 'react-native';

export const TITLE_LINE_HEIGHT = 25;

export const stepStyles = StyleSheet.create({
  title: { fontSize: 22, lineHeight: TITLE_LINE_HEIGHT },
  field: { marginTop: 16, marginHorizontal: 0 },
});
