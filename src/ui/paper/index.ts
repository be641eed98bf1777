/**
 * The older kit of controls, which many screens use beside the design system. Where that has the same control, this
 * kit's is a thin coat over it, in the kit's colours (see theme/WithChips.tsx).
 */

// Imported first: the bundler takes single controls out of the material kit for imports only.
import {
  ActivityIndicator as PaperActivityIndicator,
  Card as PaperCard,
  Dialog as PaperDialog,
  Paragraph as PaperParagraph,
  Surface as PaperSurface,
  Title as PaperTitle,
  TouchableRipple as PaperTouchableRipple,
} from 'react-native-paper';

export * from 'react-native-safe-area-context';
export { SafeAreaView as PaperSafeAreaView } from 'react-native-safe-area-context';
export { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
export { PaperPrimaryButton, PaperSecondaryButton } from './buttons/colouredButtons';
export { PaperAvatar } from './buttons/PaperAvatar';
export { PaperButton } from './buttons/PaperButton';
export { PaperButtonGroup } from './buttons/PaperButtonGroup';
export { PaperButtonRound } from './buttons/PaperButtonRound';
export { PaperFAB } from './buttons/PaperFAB';
export { PaperIconButton, PaperIconButtonWithoutDebounce } from './buttons/PaperIconButton';
export { PaperMenuButton, PaperMenuButtonWithoutHOC } from './buttons/PaperMenuButton';
export { PaperRoundColorButton } from './buttons/PaperRoundColorButton';
export { PaperSecondaryActionButton } from './buttons/PaperSecondaryActionButton';
export {
  PaperTextNavigationButton,
  PaperTextNavigationButtonWithoutHOC,
} from './buttons/PaperTextNavigationButton';
export { PaperCheckbox } from './choice/PaperCheckbox';
export { PaperRadioButton, PaperRadioButtonGroup } from './choice/PaperRadioButton';
export { PaperCategoryTitle } from './containers/PaperCategoryTitle';
export { PaperSettingItems } from './containers/PaperSettingItems';
export { PaperView } from './containers/PaperView';
export { PaperDropdown } from './dropdown/PaperDropdown';
export { StyleUtils } from './helpers/StyleUtils';
export { useForceUpdateInterval } from './helpers/useForceUpdateInterval';
export { usePrevious } from './helpers/usePrevious';
export { HINT_POSITION_CONFIGURATION } from './hint/hintPositions';
export { PaperFade } from './hint/PaperFade';
export { PaperHint } from './hint/PaperHint';
export { PaperIcon, PaperMaterialIcon } from './icons/PaperIcon';
export { PaperInput } from './input/PaperInput';
export { PaperInputTicker } from './input/PaperInputTicker';
export { PaperPureInput } from './input/PaperPureInput';
export { PaperKeyboardAwareScrollView } from './keyboard/PaperKeyboardAwareScrollView';
export { EvenRow } from './lists/EvenRow';
export { KeyValuesBlock } from './lists/KeyValuesBlock';
export { ListItem } from './lists/ListItem';
export { PaperDivider } from './lists/PaperDivider';
export { PaperEmptyListView } from './lists/PaperEmptyListView';
export { PaperIconItem, PaperIconItemWithoutHOC } from './lists/PaperIconItem';
export { PaperToggleItem } from './lists/PaperToggleItem';
export { PaperTouchableListItem } from './lists/PaperTouchableListItem';
export { PaperButtonDropdown } from './menu/PaperButtonDropdown';
export { PaperIconDropdown } from './menu/PaperIconDropdown';
export { PAPER_ICON_DROPDOWN_ITEM_DIVIDER } from './menu/PopupMenu';
export { PaperAccordion } from './overlays/PaperAccordion';
export { PaperBanner } from './overlays/PaperBanner';
export { PaperModal } from './overlays/PaperModal';
export { PaperSnackbar } from './overlays/PaperSnackbar';
export { PaperPlaceholder } from './progress/PaperPlaceholder';
export { PaperProgress } from './progress/PaperProgress';
export { SkeletonPlaceholderAnimation } from './progress/SkeletonPlaceholderAnimation';
export { Spacer } from './progress/Spacer';
export { Spinner } from './progress/Spinner';
export { PaperScroller } from './scroller/PaperScroller';
export { PaperRangeSlider } from './slider/PaperRangeSlider';
export { PaperSlider } from './slider/PaperSlider';
export { PaperStep } from './steps/PaperStep';
export { PaperTabItem } from './tabs/PaperTabItem';
export { PaperText } from './text/PaperText';
export type { ComposedTheme } from './theme/composedTheme';
export { getDefaultBoxShadow } from './theme/getDefaultBoxShadow';
export { PaperPortal } from './theme/PaperPortal';
export { PaperProvider } from './theme/PaperProvider';
export { darkTheme, lightTheme, type PaperTheme, roundness, weatherCardColors } from './theme/paperThemes';
export { type ThemedStyles, type ThemeProp, withTheme, withThemedStyles } from './theme/withTheme';
export { PaperRectRipple } from './touch/PaperRectRipple';
export { PaperTouchableOpacity } from './touch/PaperTouchableOpacity';
/**
 * These seven go out as the material kit has them, with only the prefix added, so their props and
 * their look are the library's and not set by this kit. Names exported explicitly, here or above,
 * take precedence over those that `export *` brings from the safe area library: a new export with
 * the same name as one of the library's would hide it from every importer of this index, without
 * an error. SafeAreaView leaves under two names, its own through the star and the prefixed one.
 */
export {
  PaperActivityIndicator,
  PaperCard,
  PaperDialog,
  PaperParagraph,
  PaperSurface,
  PaperTitle,
  PaperTouchableRipple,
};
