import { Modal, Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import type { Foremost as Facility, Raise } from './foremost';

/** An iPhone opens no second dialog over a first one, and has a layer for this. Android has only dialogs. */
export const Foremost: Facility =
  Platform.OS === 'ios'
    ? ({ children }) => <FullWindowOverlay>{children}</FullWindowOverlay>
    : ({ children, onBack }) => (
        <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onBack}>
          {children}
        </Modal>
      );

export const raise: Raise = () => {};
