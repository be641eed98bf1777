/*
 * Draws a row of equally wide tabs with a separator between neighbours, and marks the one at
 * `selectedIndex`. It keeps no selection itself: a press hands the index to `onChange`, and the
 * mark moves once the owner passes a new `selectedIndex`. `withThemedStyles` supplies the theme
 * and the styles built from it.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import type { TextTranslator } from '../text/textTranslator';
import type { GorlinTheme } from '../theme/themes';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';
import { GorlinRipple } from '../touch/GorlinRipple';

interface Props {
  /** Texts, or with `I18n` the keys of texts. */
  items: readonly string[];
  /**
   * When given, each item goes through its `t` before it is shown; otherwise the items are shown
   * as they are.
   */
  I18n?: TextTranslator;
  /**
   * The first tab when left out. An index beyond the items marks none.
   */
  selectedIndex?: number;
  /** Called by every press. The selection is the owner's to keep. */
  onChange: (index: number) => void;
}

/**
 * The heights depend on each other: the bar's 4 and the label's 56 fill the row's 60. Change one
 * and the others have to follow.
 */
const createStyles = ({
  gorlinChips: { Base, BrandPrincipleDefault, UI1Default, UI1Disabled },
}: GorlinTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', height: 60 },
    separator: { width: 2, backgroundColor: Base.surface },
    tab: { flex: 1 },
    bar: { height: 4, backgroundColor: UI1Disabled.surface },
    selectedBar: { backgroundColor: BrandPrincipleDefault.surface },
    label: {
      height: 56,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: UI1Disabled.surface,
      // The focus shows inside: the neighbours would cover it outside.
      outlineOffset: -4,
    },
    selectedLabel: { backgroundColor: UI1Default.surface },
  });

/**
 * Each item is also the React key of its tab, so the items of one row must differ from each other,
 * even when `I18n` translates them.
 */
const Tabs = ({
  theme,
  styles,
  items,
  I18n,
  selectedIndex = 0,
  onChange,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) => {
  const { Base, UI1Default } = theme.gorlinChips;
  return (
    <View role="tablist" style={styles.row}>
      {items.map((item, index) => {
        const isSelected = index === selectedIndex;
        return (
          <Fragment key={item}>
            {index > 0 ? <View style={styles.separator} /> : null}
            <View style={styles.tab}>
              <View style={[styles.bar, isSelected && styles.selectedBar]} />
              <GorlinRipple
                role="tab"
                aria-selected={isSelected}
                rippleColor={Base.surface}
                borderRadius={0}
                style={[styles.label, isSelected && styles.selectedLabel]}
                onPress={() => onChange(index)}
              >
                <GorlinText
                  variant={TextVariant.BodyMedium}
                  numberOfLines={1}
                  color={isSelected ? UI1Default.on : UI1Default.subOn}
                >
                  {I18n ? I18n.t(item) : item}
                </GorlinText>
              </GorlinRipple>
            </View>
          </Fragment>
        );
      })}
    </View>
  );
};
// React's tools and warnings show this name instead of that of the inner function.
Tabs.displayName = 'GorlinTabs';

export const GorlinTabs = withThemedStyles(createStyles)(Tabs);
