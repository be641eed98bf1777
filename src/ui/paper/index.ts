/** The older kit of controls, which many screens use beside the design system. */

export { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
export { PaperPrimaryButton, PaperSecondaryButton } from './buttons/colouredButtons';
export { PaperAvatar } from './buttons/PaperAvatar';
export { PaperButton } from './buttons/PaperButton';
export { PaperButtonGroup } from './buttons/PaperButtonGroup';
export { PaperButtonRound } from './buttons/PaperButtonRound';
export { PaperFAB } from './buttons/PaperFAB';
export { PaperIconButton, PaperIconButtonWithoutDebounce } from './buttons/PaperIconButton';
export { PaperMenuButton, PaperMenuButtonWithoutHOC } from './buttons/PaperMenuButton';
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
export { PaperAccordion } from './overlays/PaperAccordion';
export { PaperBanner } from './overlays/PaperBanner';
export { PaperModal } from './overlays/PaperModal';
export { PaperSnackbar } from './overlays/PaperSnackbar';
export { PaperPlaceholder } from './progress/PaperPlaceholder';
export { PaperProgress } from './progress/PaperProgress';
export { SkeletonPlaceholderAnimation } from './progress/SkeletonPlaceholderAnimation';
export { Spacer } from './progress/Spacer';
export { Spinner } from './progress/Spinner';
export { PaperStep } from './steps/PaperStep';
export { PaperText } from './text/PaperText';
export type { ComposedTheme } from './theme/composedTheme';
export { PaperPortal } from './theme/PaperPortal';
export { PaperProvider } from './theme/PaperProvider';
export { darkTheme, lightTheme, type PaperTheme, roundness, weatherCardColors } from './theme/paperThemes';
export { type ThemedStyles, type ThemeProp, withTheme, withThemedStyles } from './theme/withTheme';
export { PaperRectRipple } from './touch/PaperRectRipple';
export { PaperTouchableOpacity } from './touch/PaperTouchableOpacity';
