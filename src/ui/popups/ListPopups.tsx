import { StyleSheet } from 'react-native';
import { Popups } from './Popups';

/** The snackbar where a list or the full inspector covers its usual place, clear of a list's buttons. */
export const ListPopups = () => <Popups containerStyle={styles.container} duration={2000} />;

const styles = StyleSheet.create({
  container: { position: 'absolute', bottom: 100, width: '100%', alignItems: 'center' },
});
