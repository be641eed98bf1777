import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import { type ComposedTheme, PaperSnackbar, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { useShowing } from '../useShowing';
import { fireAction, getHint, getSnackbar, setShowHint, setShowSnackbar } from './popupsState';

const SNACKBAR_DURATION = 4000;
const HINT_DURATION = 3000;

interface Props {
  /** Of the snackbar, in milliseconds. */
  duration?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

const createStyles = ({ dark, colors }: ComposedTheme) =>
  StyleSheet.create({
    container: { alignItems: 'center', pointerEvents: 'box-none' },
    // One above the other.
    place: { position: 'relative' },
    // On a dark chart only an outline shows where it ends.
    bar: { backgroundColor: colors.black, ...(dark && { borderColor: colors.border }) },
    // White would cost the eyes their night sight.
    text: { color: dark ? colors.text : colors.white },
    hint: { borderColor: colors.border },
  });

/** The snackbar and the hint over the chart. */
export const Popups = withThemedStyles(createStyles)(function Popups({
  theme: { dark, colors },
  styles,
  duration = SNACKBAR_DURATION,
  containerStyle,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const dispatch = useAppDispatch();
  const snackbar = useSelector(getSnackbar);
  const hint = useSelector(getHint);
  // The next message gets a bar of its own, with all its time.
  const snackbarNumber = useShowing(snackbar);
  const hintNumber = useShowing(hint);
  if (!snackbar && !hint) return null;

  // The snackbar's own action may have shown the next one.
  const hideSnackbar = () => {
    if (getSnackbar(store().getState()) === snackbar) dispatch(setShowSnackbar(null));
  };

  return (
    <View style={[styles.container, containerStyle]}>
      {snackbar ? (
        <PaperSnackbar
          key={`snackbar ${snackbarNumber}`}
          visible
          duration={duration}
          wrapperStyle={styles.place}
          style={styles.bar}
          textStyle={styles.text}
          testID="OrvaneRoutesSaveRoute/SNACK_BAR_AFTER_SAVE_ROUTE"
          action={
            snackbar.actionName
              ? {
                  label: snackbar.actionName,
                  // The kit's blue is made for a white ground.
                  textColor: dark ? undefined : colors.white,
                  onPress: () => dispatch(fireAction(snackbar.actionType, snackbar.actionPayload)),
                }
              : undefined
          }
          onDismiss={hideSnackbar}
        >
          {snackbar.text}
        </PaperSnackbar>
      ) : null}
      {hint ? (
        <PaperSnackbar
          key={`hint ${hintNumber}`}
          visible
          duration={HINT_DURATION}
          wrapperStyle={styles.place}
          style={styles.hint}
          testID="OrvaneRoutesSaveRoute/ROUTE_SAVED_HINT"
          onDismiss={() => dispatch(setShowHint(null))}
        >
          {hint.text}
        </PaperSnackbar>
      ) : null}
    </View>
  );
});
