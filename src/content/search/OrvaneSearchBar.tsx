/*
 * Shows the search text in one of two ways: as a field to type in when onTextChange is given, or
 * as a read-only text that acts as one large button. The same press handler serves the read-only
 * text and the button at the field's end. The submit key goes its own way, either to the caller or
 * to the first result.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  Input,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { FOR_FINGERS } from '@/design/touch/holdsControls';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import type { SearchResultFeature } from './searchResult';
import { OrvaneSearch as ids } from './searchTestIds';

interface Props {
  textInputValue: string;
  placeholder: string;
  /** Without it the text can only be read, and a press on it leads on. */
  onTextChange?: (text: string) => void;
  onBackPress?: () => void;
  /**
   * Also what the button at the end does while the text can be edited, unless onSearchPress is
   * given.
   */
  onClearPress?: () => void;
  /** Takes every press on the text or the button at its end. */
  onSearchPress?: () => void;
  /**
   * The top safe area is added along with the button, so a bar without it must be placed below
   * that area by its parent.
   */
  showBack?: boolean;
  /** Without it the keyboard's submit key picks the first of the results. */
  onKeyboardSubmit?: (text: string) => void;
  results?: readonly SearchResultFeature[];
  /**
   * While true, the submit key doesn't pick the first result, which may still belong to an earlier
   * text.
   */
  isLoading?: boolean;
  onResultPress?: (result: SearchResultFeature) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * The styles depend on the theme's surface color, so they are looked up by theme and not built
 * once for the module.
 */
const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', alignItems: 'center', padding: 8, backgroundColor: UI1Default.surface },
    field: { flex: 1 },
    untouched: { pointerEvents: 'none' },
  }),
);

/** Types what is searched for, or shows it above the results. */
export const OrvaneSearchBar = ({
  textInputValue,
  placeholder,
  onTextChange,
  onBackPress,
  onClearPress,
  onSearchPress,
  showBack = true,
  onKeyboardSubmit,
  results = [],
  isLoading = false,
  onResultPress,
  containerStyle,
}: Props) => {
  const styles = stylesOf(useGorlinTheme().theme);
  const { top } = useSafeAreaInsets();
  const isEditable = onTextChange !== undefined;
  // The order matters: onSearchPress wins if given. Without it, an editable bar clears its text,
  // and a read-only one goes back.
  const press = onSearchPress ?? (isEditable ? onClearPress : onBackPress);
  // A caller's onKeyboardSubmit gets the text and the results are ignored. Otherwise the first
  // result is picked, and with an empty list or a running search nothing happens.
  const submit = () => {
    const [first] = results;
    if (onKeyboardSubmit) {
      onKeyboardSubmit(textInputValue);
    } else if (first && !isLoading) {
      onResultPress?.(first);
    }
  };
  // For read-only text the field is wrapped in a view that takes no touches, so a press on the
  // input or on its end button falls through to the surface around them.
  const framed = (field: ReactNode) =>
    isEditable ? (
      <View style={styles.field}>{field}</View>
    ) : (
      <TouchSurface {...FOR_FINGERS} style={styles.field} onPress={press}>
        <View style={styles.untouched}>{field}</View>
      </TouchSurface>
    );

  // With a top inset of 47 the bar gets 47 + 8 = 55 above its content; without the back button it
  // keeps the plain 8. The containerStyle comes last and can override both.
  return (
    <View style={[styles.bar, showBack && { paddingTop: top + 8 }, containerStyle]}>
      {showBack ? (
        <GorlinIconButton
          iconName={GorlinIcons.ChevronLeft}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1}
          accessibilityLabel={t('back')}
          onPress={onBackPress}
          testID={ids.SEARCH_INPUT_BACK_BUTTON}
        />
      ) : null}
      {framed(
        <Input
          autoFocus={isEditable}
          editable={isEditable}
          autoCorrect={false}
          value={textInputValue}
          placeholder={placeholder}
          onChangeText={onTextChange}
          onSubmitEditing={submit}
          submitBehavior="blurAndSubmit"
          testID={ids.SEARCH_INPUT}
          rightComponent={
            <GorlinIconButton
              iconName={textInputValue ? GorlinIcons.Clear : GorlinIcons.Search}
              mode={ButtonMode.Text}
              size={ButtonSize.Small}
              color={ButtonColor.UI1}
              accessibilityLabel={t(textInputValue ? 'clear' : 'search')}
              onPress={press}
              testID={ids.SEARCH_INPUT_CLOSE_BUTTON}
            />
          }
        />,
      )}
    </View>
  );
};
