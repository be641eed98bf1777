import { Alert, AppState, Platform } from 'react-native';
import type { ShowAlert } from './alert';
import { askInOrder } from './inOrder';

/**
 * While the application isn't in front, a phone takes a question and never shows it. A second one would close the first on
 * Android, and lie over it on an iPhone.
 */
const questions = askInOrder(
  ({ title = '', message, buttons, cancelable = false, onDismiss }) =>
    Alert.alert(title, message, buttons, { cancelable, onDismiss }),
  () => AppState.currentState === 'active',
);

/** A new window has none of the questions that stood in the last one. */
export const askInNewWindow = questions.askAgain;

AppState.addEventListener('change', (state) => {
  if (state !== 'active') {
    return;
  }
  if (Platform.OS === 'android') {
    // One that came just as the application was left is lost. One that still stands gives way to its like.
    questions.askAgain();
  } else {
    questions.askNext();
  }
});

export const showAlert: ShowAlert = questions.ask;
