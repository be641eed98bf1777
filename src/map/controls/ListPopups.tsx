import { StyleSheet } from 'react-native';
import { Popups } from '@/ui/popups/Popups';

/** The snackbar where a list or the full inspector covers its usual place. */
export const ListPopups = () => <Popups containerStyle={styles.container} duration={2000} />;

const styles = StyleSheet.create({
  container: { position: 'absolute', bottom: 100, width: '100%', alignItems: 'center' },
});
