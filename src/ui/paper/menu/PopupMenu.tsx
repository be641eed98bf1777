import { type ReactNode, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FloatingPanel } from '@/design/floating/FloatingPanel';
import type { TextTranslator } from '@/design/text/textTranslator';
import { PaperIcon } from '../icons/PaperIcon';
import { PaperDivider } from '../lists/PaperDivider';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { raisedGround } from '../theme/raisedGround';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';

/** The item that stands for a line between others. */
export const PAPER_ICON_DROPDOWN_ITEM_DIVIDER = '-';

export interface MenuChoice {
  /** Keys of texts. */
  items?: readonly string[];
  /** The place of the chosen item, lines counted. */
  selected?: number;
  I18n: TextTranslator;
  /** Told the key, when the menu is closed. */
  onPress: (item: string) => void;
  /** Leaves room to the next button of a toolbar. */
  withToolbarMargin?: boolean;
}

interface Props extends MenuChoice {
  /** Before the text of the item at the same place. */
  itemIcons?: readonly ReactNode[];
  /** Draws what opens the menu. */
  anchor: (open: () => void) => ReactNode;
}

const WIDTH = 235;
const ROW_HEIGHT = 44;

const createStyles = (theme: ComposedTheme) =>
  StyleSheet.create({
    inToolbar: { marginRight: 20 },
    panel: { borderRadius: 4, overflow: 'hidden', ...raisedGround(theme) },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: ROW_HEIGHT,
      paddingHorizontal: 20,
      paddingVertical: 10,
      outlineOffset: -4,
    },
    text: { flex: 1 },
    check: { marginLeft: 10, marginTop: -2 },
  });

/** A button with a menu of texts, of which one may be marked as chosen. */
export const PopupMenu = withThemedStyles(createStyles)(function PopupMenu({
  theme,
  styles,
  items = [],
  selected,
  I18n,
  onPress,
  withToolbarMargin = false,
  itemIcons,
  anchor,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const button = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <View style={withToolbarMargin && styles.inToolbar}>
      <View ref={button} collapsable={false}>
        {anchor(() => setOpen(true))}
      </View>
      {isOpen ? (
        <FloatingPanel
          anchor={button}
          width={WIDTH}
          maxHeight={items.length * ROW_HEIGHT + 2}
          style={styles.panel}
          onClose={close}
        >
          <ScrollView>
            {items.map((item, at) =>
              item === PAPER_ICON_DROPDOWN_ITEM_DIVIDER ? (
                // biome-ignore lint/suspicious/noArrayIndexKey: lines are all the same.
                <PaperDivider key={at} small />
              ) : (
                <DimmingTouchable
                  key={item}
                  testID={`testID-${item}`}
                  selected={selected === undefined ? undefined : selected === at}
                  style={styles.row}
                  onPress={() => {
                    close();
                    onPress(item);
                  }}
                >
                  {itemIcons?.[at]}
                  <PaperText numberOfLines={1} style={styles.text}>
                    {I18n.t(item)}
                  </PaperText>
                  {selected === at ? (
                    <PaperIcon name="check" size={20} color={theme.colors.primary} style={styles.check} />
                  ) : null}
                </DimmingTouchable>
              ),
            )}
          </ScrollView>
        </FloatingPanel>
      ) : null}
    </View>
  );
});
