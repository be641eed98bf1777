/*
 * Draws a thin line and below it a pressable row, which reports its press and knows nothing of the
 * choice. Closing the list is left to the onPress that the caller passes.
 */
import { StyleSheet, View } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { GorlinRipple } from '../touch/GorlinRipple';
import { DROPDOWN_ITEM_HEIGHT, RING_INSIDE } from './listPlace';

/** Ends the list with something to do instead of something to choose. */
export const LastItem = ({ label, onPress }: { label: string; onPress: () => void }) => {
  const { UI1Pressed, UI2Default, BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  return (
    <>
      <View style={[styles.separator, { backgroundColor: UI2Default.strokeOn }]} />
      <GorlinRipple rippleColor={UI1Pressed.surface} style={styles.row} onPress={onPress}>
        <GorlinText
          variant={TextVariant.BodyRegular}
          color={BrandPrincipleDefault.surface}
          style={styles.label}
        >
          {label}
        </GorlinText>
      </GorlinRipple>
    </>
  );
};

/**
 * The height is a minimum, so a label that needs more room makes the row grow. The outline is
 * drawn inward, since the neighbours would cover it outside.
 */
const styles = StyleSheet.create({
  separator: { alignSelf: 'center', width: '80%', height: 1 },
  row: { justifyContent: 'center', minHeight: DROPDOWN_ITEM_HEIGHT, ...RING_INSIDE },
  label: { margin: 16 },
});
