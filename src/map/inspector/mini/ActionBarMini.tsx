/*
 * Renders the row of buttons on the small card for the selected item. The item's kind supplies its
 * own actions and perhaps a label for the details; the cursor action is added last, so the row is
 * never empty. Pressing a button calls the action with the item, which yields a thunk that is then
 * dispatched.
 */
import { StyleSheet, View } from 'react-native';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { ItemAction, ItemActions } from '@/chart/selection/chartItem';
import { chartItemOf } from '@/chart/selection/knownItems';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { updateSelectionMode } from '@/chart/selection/selectionActions';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonMode, ButtonSize, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';

const insideCursor: ItemAction = {
  label: 'inside_cursor',
  icon: GorlinIcons.Cursor,
  press: () => (dispatch) => dispatch(updateSelectionMode(true)),
};

/** What can be done from the small card: it leads to the details, and to the point that was pressed. */
const getMiniActions = (item: SelectedItem): ItemActions => {
  const { cardActions = [], details } = chartItemOf(item) ?? {};
  // A kind without a details label leaves undefined here, which the component drops before it
  // draws.
  const openDetails: ItemAction | undefined = details && {
    label: details,
    icon: GorlinIcons.Info,
    press: () => (dispatch) => dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR)),
  };
  return [...cardActions, openDetails, insideCursor];
};

/** Two words stand one above the other; longer texts have their own lines. */
const toButtonLabel = (text: string) => {
  // A line break counts as a space, so a text of two words always ends up on two lines, while one
  // of three words comes back with its own breaks untouched.
  const words = text.replace('\n', ' ').split(' ');
  return words.length === 2 ? words.join('\n') : text;
};

const nothing = () => {};

export const ActionBarMini = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  // Gaps must go before the buttons are numbered, since index 0 gets the filled look. Labels also
  // serve as keys and must differ within one item.
  const actions = getMiniActions(selectedItem).flatMap((action) => action ?? []);
  return (
    <View style={styles.row}>
      {actions.map(({ label, icon, press }, index) => (
        <GorlinIconButton
          key={label}
          iconName={icon}
          size={ButtonSize.Medium}
          mode={index === 0 ? ButtonMode.Fill : ButtonMode.Outline}
          label={toButtonLabel(t(label))}
          accessibilityLabel={t(label).replace('\n', ' ')}
          onPress={() => dispatch(press(selectedItem, nothing))}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-evenly', marginTop: 16 },
});
