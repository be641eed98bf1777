/*
 * Shows a window of palette colours in which one is picked first and confirmed afterwards. The
 * pick lives in local state that starts from the colour passed in, and a press on a colour only
 * moves the ring. The caller learns of it through onDone, while cancelling calls onClose and hands
 * no colour over.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PaletteColors } from '@/chart/depthShading/paletteColors';
import { ButtonMode, GorlinButton, GorlinDivider, GorlinModal, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperRoundColorButton } from '@/ui/paper';
import { ShadingLayersElements } from '@/ui/testIds/settings';

interface Props {
  /** The colour that the band has. */
  color: string;
  /**
   * Gets the last pick, or the starting colour if none was pressed. onClose does not follow, so
   * the caller has to close the window itself.
   */
  onDone: (color: string) => void;
  onClose: () => void;
}

/** Offers the colours of the sea. */
export const ColorSelectionModal = ({ color, onDone, onClose }: Props) => {
  const { theme } = useGorlinTheme();
  // The prop counts on mounting alone; a later change of it does not move the pick.
  const [chosen, setChosen] = useState(color);
  // A white ring on a white ground marks nothing.
  const ring = chosen === PaletteColors.White && !theme.dark ? theme.gorlinChips.UI1Default.strokeOn : chosen;

  return (
    <GorlinModal innerStyle={styles.window} onClose={onClose}>
      <ScrollView style={styles.scroller} contentContainerStyle={styles.colors}>
        {Object.values(PaletteColors).map((offered) => (
          <PaperRoundColorButton
            key={offered}
            color={offered}
            onSelect={setChosen}
            highlightedBorderStyle={offered === chosen && { borderColor: ring }}
            testID={`${ShadingLayersElements.COLOR_POPUP_BUTTON}_${offered}`}
          />
        ))}
      </ScrollView>
      <GorlinDivider />
      <View style={styles.actions}>
        <GorlinButton
          text={t('cancel')}
          mode={ButtonMode.Text}
          onPress={onClose}
          testID={ShadingLayersElements.CANCEL_COLOR_POPUP_BUTTON}
        />
        <GorlinButton
          text={t('done')}
          mode={ButtonMode.Text}
          onPress={() => onDone(chosen)}
          testID={ShadingLayersElements.DONE_COLOR_POPUP_BUTTON}
        />
      </View>
    </GorlinModal>
  );
};

/**
 * Without growth the list is as high as its colours need, and scrolls beyond 300.
 */
const styles = StyleSheet.create({
  window: { width: 350, maxWidth: '100%' },
  scroller: { flexGrow: 0, maxHeight: 300 },
  colors: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  actions: { flexDirection: 'row', justifyContent: 'flex-end' },
});
