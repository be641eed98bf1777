import { Alert, AppState, Platform } from 'react-native';
import { ageOf } from '@/measures/time/dates';
import type { ShowAlert } from './alert';
import { askInOrder } from './inOrder';

/**
 * While the application isn't in front, a phone takes a question and never shows it. A second one would close the first on
 * Android, and lie over it on an iPhone.
 */
const questions = askInOrder(
  ({ title = '', message, buttons, cancelable = false, onDismiss }) => {
    putAt = Date.now();
    Alert.alert(title, message, buttons, { cancelable, onDismiss });
  },
  () => AppState.currentState === 'active',
);

/** Milliseconds. What is asked just as the application is left may never appear, and everything else would wait for it. */
const JUST_NOW = 1000;
let putAt = 0;
let mayBeLost = false;

/** A new window has none of the questions that stood in the last one. */
export const askInNewWindow = questions.askAgain;

AppState.addEventListener('change', (state) => {
  if (state === 'background') {
    // On Android one that still stands gives way to its like. An iPhone would show both.
    mayBeLost = Platform.OS === 'android' || ageOf(putAt) < JUST_NOW;
  } else if (state === 'active') {
    (mayBeLost ? questions.askAgain : questions.askNext)();
    mayBeLost = false;
  }
});

export const showAlert: ShowAlert = questions.ask;
