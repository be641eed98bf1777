/*
 * Draws a rounded button with the text for saving and hands each press to its owner, holding no
 * state itself.
 */
import { StyleSheet } from 'react-native';
import { WeatherAlongTheRoute } from '@/features/weather/weatherTestIds';
import { t } from '@/i18n/texts';
import { PaperButton } from '@/ui/paper';

/** Keeps the route with the departure for which its weather is shown. */
export const WeatherSaveButton = ({ onPress }: { onPress: () => void }) => (
  <PaperButton
    inverse
    uppercase
    text={t('save')}
    containerStyle={styles.button}
    textStyle={styles.text}
    testID={WeatherAlongTheRoute.SAVE_BUTTON}
    onPress={onPress}
  />
);

/**
 * The margins keep it clear of the right and bottom edges of what holds it.
 */
const styles = StyleSheet.create({
  button: { marginRight: 10, marginBottom: 10, borderRadius: 20, padding: 12 },
  text: { fontWeight: '500', color: 'white' },
});
