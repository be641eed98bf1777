import { StyleSheet } from 'react-native';
import { useGorlinTheme } from './GorlinThemeContext';

const styles = StyleSheet.create({
  photo: { opacity: 0.5 },
  drawing: { filter: 'brightness(0.5)' },
});

/** For photos and other bright pictures: at night they would shine like a lamp among dim texts. */
export const usePictureStyle = () => (useGorlinTheme().theme.dark ? styles.photo : undefined);

/** The same for a view with a vector drawing: some browsers draw several see-through ones over each other. */
export const useDrawingStyle = () => (useGorlinTheme().theme.dark ? styles.drawing : undefined);
