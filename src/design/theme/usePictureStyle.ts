import { StyleSheet } from 'react-native';
import { useGorlinTheme } from './GorlinThemeContext';

const styles = StyleSheet.create({ dimmed: { opacity: 0.5 } });

/** For photos and other bright pictures: at night they would shine like a lamp among dim texts. */
export const usePictureStyle = () => (useGorlinTheme().theme.dark ? styles.dimmed : undefined);
