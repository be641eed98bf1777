/*
 * Shows a short text in a box over the chart, which lets touches through and can take itself away
 * after a while.
 */
import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinText, type GorlinTheme, getShadowStyleObj, TextVariant, useGorlinTheme } from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { perTheme } from '@/design/theme/perTheme';

interface Props {
  text: string;
  style?: StyleProp<ViewStyle>;
  autoHide?: boolean;
  /** Milliseconds. */
  hideDelay?: number;
  testID?: string;
}

const stylesOf = perTheme((theme: GorlinTheme) =>
  StyleSheet.create({
    box: {
      ...getShadowStyleObj('E1'),
      ...raisedEdge(theme),
      alignSelf: 'center',
      width: 210,
      padding: 8,
      borderRadius: theme.roundness,
      backgroundColor: theme.gorlinChips.UI1Default.surface,
      pointerEvents: 'none',
    },
    text: { textAlign: 'center' },
  }),
);

/** A tip over the chart: what to do next. */
export const MapOverlayHelperText = ({ text, style, autoHide = false, hideDelay = 5000, testID }: Props) => {
  const styles = stylesOf(useGorlinTheme().theme);
  const [isShown, setIsShown] = useState(true);
  // Without `autoHide` there is no timer, and clearing undefined does nothing. A change of
  // `autoHide` or `hideDelay` starts the full wait again, but a new `text` does not. Nothing sets
  // `isShown` back to true, so a tip that has gone returns only when the component is mounted
  // anew, for instance under another key.
  useEffect(() => {
    const timer = autoHide ? setTimeout(() => setIsShown(false), hideDelay) : undefined;
    return () => clearTimeout(timer);
  }, [autoHide, hideDelay]);
  return isShown ? (
    <View style={[styles.box, style]}>
      <GorlinText variant={TextVariant.Label1Regular} style={styles.text} testID={testID}>
        {text}
      </GorlinText>
    </View>
  ) : null;
};
