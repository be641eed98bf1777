export {
  ButtonColor,
  ButtonIconShape,
  ButtonMode,
  ButtonSize,
  ButtonTextShape,
} from './buttons/buttonOptions';
export { GorlinIconButton, type GorlinIconButtonProps } from './buttons/GorlinIconButton';
export { GorlinButton, GorlinTextButton } from './buttons/GorlinTextButton';
export { GorlinCard } from './card/GorlinCard';
export { GorlinKeyValuesBlock } from './card/GorlinKeyValuesBlock';
export { GorlinCheckbox } from './choice/GorlinCheckbox';
export { GorlinRadioButton, type RadioButtonHandle } from './choice/GorlinRadioButton';
export { GorlinRadioGroup, type RadioEntry, type RadioResult } from './choice/GorlinRadioGroup';
export { GorlinDatePicker } from './datePicker/GorlinDatePicker';
export type { GorlinDropdownData } from './dropdown/DropdownList';
export { GorlinDropdown } from './dropdown/GorlinDropdown';
export { GorlinShadowedView } from './elevation/GorlinShadowedView';
export { createShadowStyle, getShadowStyleObj, type ShadowElevation } from './elevation/shadows';
export { ButtonStates } from './floatingButton/buttonStates';
export { GorlinFloatingActionButton } from './floatingButton/GorlinFloatingActionButton';
export { GorlinHalo } from './halo/GorlinHalo';
export { GorlinBottomSheetHeader, type GorlinBottomSheetHeaderProps } from './header/GorlinBottomSheetHeader';
export { GorlinHeader, type GorlinHeaderProps } from './header/GorlinHeader';
export { GorlinIcon, GorlinIcons, type GorlinIconsType } from './icons';
export { GorlinHelperInputText } from './input/GorlinHelperInputText';
export { GorlinInput } from './input/GorlinInput';
export { GorlinTextFieldLayout, TextFieldLayoutSize } from './input/GorlinTextFieldLayout';
export { InputSize, type InputSizeType } from './input/inputSizes';
export { opensBy } from './input/opensBy';
export { GorlinDivider } from './list/GorlinDivider';
export { GorlinListItem } from './list/GorlinListItem';
export { GorlinListItemMiddle } from './list/GorlinListItemMiddle';
export { ListItemSize } from './list/listItemOptions';
export { SkeletonPlaceholderAnimation } from './list/SkeletonPlaceholderAnimation';
export { GorlinMenu, type GorlinMenuItemType } from './menu/GorlinMenu';
export { GorlinModal } from './modal/GorlinModal';
export type { GorlinModalParams } from './modal/GorlinModalParams';
export { GorlinBadge } from './notice/GorlinBadge';
export { GorlinInfoBox } from './notice/GorlinInfoBox';
export { GorlinMiniToast } from './notice/GorlinMiniToast';
export { GorlinToast } from './notice/GorlinToast';
export type { ToastColor } from './notice/noticeColors';
export { GorlinCircularProgress } from './progress/GorlinCircularProgress';
export { GorlinCircularProgressSize } from './progress/progressSizes';
export { GorlinSection } from './section/GorlinSection';
export { GorlinSlider, type GorlinSliderProps } from './slider/GorlinSlider';
export { GorlinSliderWithDescription } from './slider/GorlinSliderWithDescription';
export { GorlinSwitch } from './switch/GorlinSwitch';
export { GorlinTabs } from './tabs/GorlinTabs';
export { createTextStyles } from './text/createTextStyles';
export { GorlinSvg } from './text/GorlinSvg';
export { GorlinText } from './text/GorlinText';
export { TextVariant } from './text/TextVariant';
export { TitleText } from './text/TitleText';
export { GorlinTextArea } from './textField/GorlinTextArea';
export { Input } from './textField/Input';
export { useGorlinTheme } from './theme/GorlinThemeContext';
export { GorlinThemeProvider } from './theme/GorlinThemeProvider';
export { type GorlinTheme, gorlinDarkTheme, gorlinLightTheme, gorlinNightTheme } from './theme/themes';
export { GorlinThemeType } from './theme/themeType';
export { withTheme } from './theme/withTheme';
export { type WithGorlinStylesType, withThemedStyles } from './theme/withThemedStyles';
export { GorlinRipple } from './touch/GorlinRipple';
