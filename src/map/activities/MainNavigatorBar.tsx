/*
 * Draws the bar of tabs that switches the sheet between home, planning and navigation. The present
 * activity comes from the store and decides which tab is highlighted. A tap sends the chosen
 * activity back to the store, and the bar redraws from there, so it holds no state of its own.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { setMapOverlayActivityWithBottomSheetPositionMiddle } from '@/chart/modes/overlayActions';
import { getMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY, type Activity } from '@/chart/modes/rootModes';
import type { SheetMoves } from '@/chart/modes/sheetRow';
import { useAppDispatch } from '@/core/store/hooks';
import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinRipple,
  GorlinText,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { mutedColor } from '@/design/theme/mutedColor';
import { type TextKey, t } from '@/i18n/texts';
import { NavigationBar } from '../controls/mapTestIds';

/**
 * `selected` is only announced to screen readers through `aria-selected`. What the eye sees comes
 * from `color`, so the caller has to derive both from the same comparison.
 */
interface ButtonProps {
  iconName: GorlinIconsType;
  label: string;
  color: string;
  testID: string;
  selected: boolean;
  onPress: () => void;
}

const NavigatorButton = memo(function NavigatorButton({
  iconName,
  label,
  color,
  testID,
  selected,
  onPress,
}: ButtonProps) {
  const { UI1Pressed } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinRipple
      role="tab"
      aria-selected={selected}
      rippleColor={UI1Pressed.surface}
      borderRadius={8}
      style={styles.button}
      testID={testID}
      onPress={onPress}
    >
      <GorlinIcon name={iconName} color={color} />
      <GorlinText variant={TextVariant.Label2} color={color} numberOfLines={1}>
        {label}
      </GorlinText>
    </GorlinRipple>
  );
});

/**
 * The order here is the order on the screen. Labels are kept as keys and looked up at each render,
 * because a text looked up here would stay in the language spoken when the module was loaded.
 */
const TABS: [Activity, GorlinIconsType, TextKey, testID: string][] = [
  [ACTIVITY.HOME, GorlinIcons.Home, 'home_tab', NavigationBar.MENU_BUTTON],
  [ACTIVITY.PLAN, GorlinIcons.Planning, 'plan', NavigationBar.PLAN_BUTTON],
  [ACTIVITY.NAVIGATE, GorlinIcons.Navigate, 'navigate', NavigationBar.NAVIGATE_BUTTON],
];

/** Leads from one sheet to the next. The tab of the present one lowers it, and raises it again. */
export const MainNavigatorBar = ({ moveBottomSheetToIndex }: Partial<SheetMoves>) => {
  const dispatch = useAppDispatch();
  const current = useSelector(getMapOverlayActivity);
  const { theme } = useGorlinTheme();
  const { UI1Default } = theme.gorlinChips;
  const { bottom } = useSafeAreaInsets();

  const change = (activity: Activity) => {
    dispatch(setMapOverlayActivityWithBottomSheetPositionMiddle(activity, true));
    // `current` is the value from the last render, so this still compares with the activity before
    // the dispatch above. A tap on another tab only dispatches; a tap on the present one also
    // moves the sheet to index 0, if a parent passed the function for it.
    if (activity === current) {
      moveBottomSheetToIndex?.(0, true);
    }
  };
  // The bar keeps clear of the system's area at the bottom. An inset of 34 gives a padding of 34,
  // and an inset of 0 falls back to 8.
  return (
    <View
      role="tablist"
      style={[
        styles.bar,
        getShadowStyleObj('E3'),
        raisedEdge(theme),
        { backgroundColor: UI1Default.surface, paddingBottom: bottom || 8 },
      ]}
    >
      {TABS.map(([activity, iconName, label, testID]) => (
        <NavigatorButton
          key={activity}
          iconName={iconName}
          label={t(label)}
          color={activity === current ? UI1Default.on : mutedColor(theme)}
          testID={testID}
          selected={activity === current}
          onPress={() => change(activity)}
        />
      ))}
    </View>
  );
};

/**
 * Three buttons of 72 and the padding of 24 on both sides take 264. On a screen 320 wide, the
 * other 56 make two gaps of 28.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', justifyContent: 'space-between', paddingTop: 8, paddingHorizontal: 24 },
  button: { width: 72, height: 44, alignItems: 'center', justifyContent: 'center' },
});
