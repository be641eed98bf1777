/*
 * Lists the chips of the theme, with the value and a swatch of each of their colours in columns.
 * The headings stay above the scrolling list. The theme comes with the story's args, so the
 * colours shown are those of the theme handed to the story.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { GorlinText, TextVariant } from '@/design';
import type { GorlinChip } from '@/design/theme/chips';
import type { Story } from '../browser/story';
import { FillingView } from './FillingView';

/**
 * Sets the order of the columns for headings and swatches alike. As keys of the chip type, a field
 * that is renamed there fails to compile here.
 */
const FIELDS: readonly (keyof GorlinChip)[] = ['surface', 'on', 'subOn', 'strokeOn'];

const Colors: Story = ({ theme: { gorlinChips } }) => (
  <FillingView>
    <View style={styles.row}>
      {FIELDS.map((field) => (
        <GorlinText key={field} variant={TextVariant.Separator} style={styles.column}>
          {field.toUpperCase()}
        </GorlinText>
      ))}
    </View>
    <ScrollView>
      {Object.entries(gorlinChips).map(([name, chip]) => (
        <View key={name} style={styles.chip}>
          <GorlinText variant={TextVariant.BodyMedium}>{name}</GorlinText>
          <View style={styles.row}>
            {FIELDS.map((field) => (
              <View key={field} style={styles.column}>
                <GorlinText>{chip[field]}</GorlinText>
                <View
                  style={[
                    styles.swatch,
                    { backgroundColor: chip[field], borderColor: gorlinChips.Base.surface },
                  ]}
                />
              </View>
            ))}
          </View>
        </View>
      ))}
    </ScrollView>
  </FillingView>
);

/**
 * Four columns share a row: at a width of 344, three gaps of 8 leave 80 for each. Aligning to the
 * end keeps the swatches level when a colour's text wraps in one column.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, justifyContent: 'flex-end', gap: 4 },
  chip: { paddingVertical: 8, gap: 4 },
  swatch: { width: 24, height: 24, borderRadius: 2, borderWidth: 1 },
});

export default { Colors };
