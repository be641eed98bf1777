/*
 * Draws the card for the item that useInspectedItem gives, and nothing while there is none. The
 * item goes from MiniInspector to its mark, title, subtitle and row of buttons, and chartItemOf
 * supplies what depends on the kind of item. Each button holds an action whose press takes the
 * item and returns something to dispatch, so the card changes the store through dispatch and keeps
 * no state of its own. The cross clears the short press selection through the store too.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { shallowEqual, useSelector } from 'react-redux';
import { clearShortPressSelection } from '@/chart/modes/overlayActions';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { fittingActions, type ItemAction, MiniInspectorSelectionType } from '@/chart/selection/chartItem';
import { useNameOf } from '@/chart/selection/itemName';
import { chartItemOf } from '@/chart/selection/knownItems';
import { positionOf, type SelectedItem } from '@/chart/selection/selectedItem';
import { updateSelectionMode } from '@/chart/selection/selectionActions';
import { getSelectionCoordinates } from '@/chart/selection/selectionSelectors';
import { binActions } from '@/content/items/itemActions';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { perTheme } from '@/design/theme/perTheme';
import { i18n, type TextKey, t } from '@/i18n/texts';
import { COORDINATES_MODE } from '@/measures/coordinates';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { seconds } from '@/measures/time';
import { useForceUpdateInterval } from '@/ui/paper/helpers/useForceUpdateInterval';
import { subtitleOf } from './itemTexts';
import { SpecialMark } from './SpecialMark';
import { useInspectedItem } from './useInspectedItem';

/**
 * Takes the item by signature but does not use it: the switch to selection mode is the same
 * whatever was pressed.
 */
const insideCursor: ItemAction = {
  label: 'inside_cursor',
  icon: GorlinIcons.Cursor,
  press: () => (dispatch) => dispatch(updateSelectionMode(true)),
};

/**
 * Built per item because the text differs by kind, while the press is the same for all: it turns
 * the overlay to the full inspector.
 */
const openDetails = (label: TextKey): ItemAction => ({
  label,
  icon: GorlinIcons.Info,
  press: () => (dispatch) => dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR)),
});

/** Two words stand one above the other; longer texts have their own lines. */
const toButtonLabel = (text: string) => {
  // The line break is turned into a space first, so a text that already has one is counted by its
  // words. "Set\nharbor" and "Set harbor" both give two words and come out as "Set\nharbor"; "Set
  // home harbor" gives three and is returned untouched, with any line breaks of its own.
  const words = text.replace('\n', ' ').split(' ');
  return words.length === 2 ? words.join('\n') : text;
};

/**
 * Fills the second argument of press, for which the card has no use: its way to the details is a
 * button of its own.
 */
const nothing = () => {};

/** What can be done from the small card: it leads to the details, and to the point that was pressed. */
export const ActionBarMini = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  // An item that chartItemOf does not know yields an empty object here, so it has no card actions
  // and no details, and the cursor button is all that remains.
  const { cardActions = [], actions: allActions, details } = chartItemOf(selectedItem) ?? {};
  // The selector builds a new array on each run. shallowEqual compares the entries instead of the
  // arrays, so the row is not drawn again after each change in the store. The bin is recognised by
  // identity: allActions has to return the binActions array itself, as a copy with the same
  // entries would not count.
  const offered = useSelector((state: RootState) => {
    // It is taken out of there among its details, before anything else is done with it.
    const isInBin = allActions?.(selectedItem, state) === binActions;
    return isInBin ? [] : fittingActions(cardActions, selectedItem, state);
  }, shallowEqual);
  // The order matters, since the first button is drawn filled and the others outlined. With two
  // offered actions and details there are four buttons and the first offered one is filled; with
  // neither, the cursor button is filled. Labels serve as React keys, so two actions in one row
  // must not share a label.
  const actions = [...offered, ...(details ? [openDetails(details)] : []), insideCursor];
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

/** Points between the card and the foot of the screen. */
const BELOW = 20;

/**
 * Depends on the theme for its surface and edge, so it is fetched with the current theme at each
 * render, unlike the fixed row styles above.
 */
const stylesOf = perTheme((theme: GorlinTheme) =>
  StyleSheet.create({
    card: {
      ...getShadowStyleObj('E1'),
      ...raisedEdge(theme),
      marginHorizontal: 10,
      padding: 16,
      borderRadius: 8,
      backgroundColor: theme.gorlinChips.UI1Default.surface,
    },
    header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    titles: { flex: 1 },
  }),
);

/** Things that have gone from their list have no position of their own any more. */
const useTitle = (item: SelectedItem | null, isPin: boolean) => {
  const pressed = useSelector(getSelectionCoordinates);
  // The pressed point steps in when there is no item or when positionOf finds nothing for it.
  const position = (item && positionOf(item)) ?? pressed;
  const callItem = useNameOf();
  // A pin is titled by its coordinates, one part per line, which is why the title may take two
  // lines for a pin and one otherwise. A pin without any position falls through to its name.
  if (isPin && position) {
    return localizeCoordinatesUnit(position, COORDINATES_MODE.DDM, i18n, false).join('\n');
  }
  return item ? callItem(item) : undefined;
};

const Subtitle = ({ item }: { item: SelectedItem }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  // It may tell how long ago something was, or what comes next.
  useForceUpdateInterval(seconds(10));
  // Worked out anew at each render, so the forced update above is enough to keep a text that
  // depends on the time current. An empty subtitle leaves no line behind.
  const subtitle = subtitleOf(item);
  return subtitle ? (
    <GorlinText variant={TextVariant.Label1Regular} color={subOn} numberOfLines={1}>
      {subtitle}
    </GorlinText>
  ) : null;
};

/** What a short press has found, and what can be done with it right away. */
export const MiniInspector = () => {
  const dispatch = useAppDispatch();
  const { theme } = useGorlinTheme();
  const styles = stylesOf(theme);
  // The card's lower margin is the larger of this inset and BELOW, not their sum: an inset of 34
  // gives 34, an inset of 0 gives 20.
  const { bottom } = useSafeAreaInsets();
  const item = useInspectedItem();
  const isPin = item !== null && chartItemOf(item)?.kind === MiniInspectorSelectionType.PinnedLocation;
  // Has to stay above the early return, because React needs the same hooks in the same order at
  // each render. That is why useTitle accepts null.
  const title = useTitle(item, isPin);

  if (!item) {
    return null;
  }
  return (
    <View style={[styles.card, { marginBottom: Math.max(BELOW, bottom) }]}>
      <View style={styles.header}>
        <View>
          <SpecialMark selectedItem={item} />
        </View>
        <View style={styles.titles}>
          <TitleText variant={TextVariant.Header1} numberOfLines={isPin ? 2 : 1}>
            {title}
          </TitleText>
          <Subtitle item={item} />
        </View>
        <GorlinIconButton
          iconName={GorlinIcons.Cross}
          mode={ButtonMode.Text}
          color={ButtonColor.Neutral}
          accessibilityLabel={t('close')}
          onPress={() => dispatch(clearShortPressSelection())}
        />
      </View>
      <ActionBarMini selectedItem={item} />
    </View>
  );
};
