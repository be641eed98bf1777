import { Keyboard, Platform, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { useKeyboardHeight } from './useKeyboardHeight';

interface PaperKeyboardAwareScrollViewProps extends Omit<ScrollViewProps, 'style'> {
  /** Android only makes room for the keyboard when asked to. */
  enableOnAndroid?: boolean;
}

/**
 * In a browser a field below the edge scrolls into view when it gets the focus, and "on-drag" would take any
 * scrolling for a drag and the focus away again. There only a moving finger counts.
 */
const dismissal = (mode: ScrollViewProps['keyboardDismissMode']) =>
  Platform.OS === 'web' && mode === 'on-drag'
    ? { onTouchMove: () => Keyboard.dismiss() }
    : { keyboardDismissMode: mode };

/** Keeps the field that is being edited above the keyboard. */
export const PaperKeyboardAwareScrollView = withTheme(function PaperKeyboardAwareScrollView({
  theme,
  enableOnAndroid = false,
  keyboardDismissMode,
  ...scrollView
}: PaperKeyboardAwareScrollViewProps & ThemeProp) {
  const covered = useKeyboardHeight();
  const makesRoom = enableOnAndroid && Platform.OS === 'android';
  return (
    <View style={[styles.frame, makesRoom && { paddingBottom: covered }]}>
      <ScrollView
        automaticallyAdjustKeyboardInsets
        // A press on a button is one, and not only the end of the typing.
        keyboardShouldPersistTaps="handled"
        {...scrollView}
        {...dismissal(keyboardDismissMode)}
        style={{ backgroundColor: theme.colors.background }}
      />
    </View>
  );
});

const styles = StyleSheet.create({ frame: { flexGrow: 1, flexShrink: 1 } });
