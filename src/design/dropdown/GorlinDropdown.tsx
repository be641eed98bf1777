/*
 * Draws a field with the label of the chosen entry and, while open, a list to choose another from.
 * The choice lives in the state of useChosen, which both a press in the list and a new
 * defaultValue can set. A press on the field opens the list, and DropdownList is mounted only for
 * as long as isOpen is true, with the field's ref handed to it. A choice closes the list, is
 * stored and then reported through onChangeItem, while the last entry closes it and runs
 * onLastItemPress without touching the choice.
 */
import { memo, useMemo, useRef, useState } from 'react';
import { Keyboard, Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { PanelSide } from '../floating/panelPlace';
import { GorlinIcon, GorlinIcons } from '../icons';
import type { InputSizeType } from '../input/inputSizes';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { getInputContainerStylesByStatus, getInputStyles, getStylesBySize } from '../textField/fieldStyles';
import { HelperText } from '../textField/HelperText';
import { InputTitle } from '../textField/InputTitle';
import type { GorlinChips } from '../theme/chips';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { TouchSurface } from '../touch/TouchSurface';
import { DropdownList, type GorlinDropdownData } from './DropdownList';
import { ICON_SIZE } from './DropdownRow';
import { LastItem } from './LastItem';

type Value = GorlinDropdownData['value'];

export interface GorlinDropdownProps {
  data: readonly GorlinDropdownData[];
  /**
   * Called when the user chooses a row, also if that row was chosen already. A new defaultValue
   * doesn't call it.
   */
  onChangeItem: (value: Value) => void;
  /** The chosen value. The dropdown follows it when it changes. */
  defaultValue?: Value | null;
  placeholder?: string;
  title?: string;
  /** A line under the field; with `hasError`, what is wrong. */
  notes?: string;
  size?: InputSizeType;
  hasError?: boolean;
  isSuccess?: boolean;
  disabled?: boolean;
  /** Where the list opens, if it has room there. */
  position?: PanelSide;
  /** A last entry that isn't chosen, but does something of its own. */
  showLastItem?: boolean;
  lastItemLabel?: string;
  onLastItemPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** What was chosen last, by the user or by the owner. */
const useChosen = (given: Value | null | undefined) => {
  const [chosen, setChosen] = useState(given ?? undefined);
  // The value last seen from the owner, kept apart from the choice, so that a rerender with an
  // unchanged value doesn't undo what the user chose: given 0, then 2 chosen by hand, another
  // render with 0 leaves 2.
  const [followed, setFollowed] = useState(given);
  // State is set while rendering, not in an effect, so React renders again at once and the old
  // label is never drawn. Storing the new value first makes the next comparison equal, which ends
  // the repetition.
  if (given !== followed) {
    setFollowed(given);
    // Null and undefined are remembered as seen but leave the choice alone: 0, 1, undefined gives
    // 0, 1, 1. If the owner then gives 1 again, that counts as new.
    if (given !== undefined && given !== null) setChosen(given);
  }
  return [chosen, setChosen] as const;
};

/**
 * The order of the spreads matters: later ones win. The background of an open field comes last and
 * so covers that of the status, while the border of the status stays.
 */
const createLook = (
  chips: GorlinChips,
  size: InputSizeType,
  hasError: boolean,
  isSuccess: boolean,
  isOpen: boolean,
  disabled: boolean,
) =>
  StyleSheet.create({
    field: {
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 8,
      ...getStylesBySize(size, isOpen),
      ...getInputContainerStylesByStatus(chips, hasError, isSuccess, isOpen, disabled),
      ...(isOpen && { backgroundColor: chips.UI1Active.surface }),
    },
    chosen: { ...getInputStyles(chips, hasError, isSuccess, false, disabled, false, isOpen), paddingLeft: 0 },
  });

export const GorlinDropdown = memo(function GorlinDropdown({
  data,
  onChangeItem,
  defaultValue,
  placeholder = '',
  title,
  notes,
  size = 'small',
  hasError = false,
  isSuccess = false,
  disabled = false,
  position = 'bottom',
  showLastItem = false,
  lastItemLabel = '',
  onLastItemPress,
  style,
}: GorlinDropdownProps) {
  const { gorlinChips } = useGorlinTheme().theme;
  const field = useRef<View>(null);
  const [chosen, setChosen] = useChosen(defaultValue);
  const [isOpen, setOpen] = useState(false);
  const look = useMemo(
    () => createLook(gorlinChips, size, hasError, isSuccess, isOpen, disabled),
    [gorlinChips, size, hasError, isSuccess, isOpen, disabled],
  );
  // A choice that isn't among the data gives no label, so the placeholder shows in its own colour.
  // The value is still kept, and its label appears once the data contain it.
  const label = data.find(({ value }) => value === chosen)?.label;
  const close = () => setOpen(false);

  return (
    <View style={[styles.whole, style]}>
      <InputTitle title={title} />
      <TouchSurface
        ref={field}
        accessibilityLabel={[title, label ?? placeholder].filter(Boolean).join(', ')}
        aria-expanded={isOpen}
        {...(Platform.OS === 'web' && { 'aria-haspopup': 'dialog' })}
        disabled={disabled}
        style={look.field}
        onPress={() => {
          // The keyboard of another input would otherwise stay up while the list opens.
          Keyboard.dismiss();
          setOpen(true);
        }}
      >
        <GorlinText
          variant={TextVariant.BodyRegular}
          numberOfLines={1}
          style={[styles.text, look.chosen, label === undefined && { color: gorlinChips.Base.strokeOn }]}
        >
          {label ?? placeholder}
        </GorlinText>
        <GorlinIcon
          name={isOpen ? GorlinIcons.ChevronUp : GorlinIcons.ChevronDown}
          size={ICON_SIZE}
          color={(disabled ? gorlinChips.UI1Disabled : gorlinChips.UI1Default).strokeOn}
          containerStyle={styles.chevron}
        />
      </TouchSurface>
      <HelperText text={notes} hasError={hasError} />
      {isOpen ? (
        <DropdownList
          field={field}
          data={data}
          chosen={chosen}
          position={position}
          onClose={close}
          onChoose={(value) => {
            // All three run in one event, so React draws the closed list and the new label
            // together. The owner gets the value just as it stands in the data.
            close();
            setChosen(value);
            onChangeItem(value);
          }}
        >
          {showLastItem ? (
            <LastItem
              label={lastItemLabel}
              onPress={() => {
                // Closing comes first, so that whatever the owner opens in its callback doesn't
                // find the list still asked for.
                close();
                onLastItemPress?.();
              }}
            />
          ) : null}
        </DropdownList>
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  whole: { width: '100%', paddingBottom: 20 },
  text: { flex: 1 },
  chevron: { marginLeft: 16 },
});
