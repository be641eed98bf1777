/*
 * Lays out a table of buttons with a column for each mode and a section for each colour. Headings
 * and cells walk the same list of modes and share the width equally, which keeps the columns in
 * line. The headings stand outside the scrolling part, so they stay in view while the colours move
 * beneath them.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  ButtonColor,
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinDivider,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
} from '@/design';
import type { Story, StoryArgs } from '../browser/story';
import { FillingView } from './FillingView';

/**
 * Pairs of name and value: the name serves as heading and key, the value goes to the buttons. This
 * counts on an object with string values, as a numeric enum would list its reverse entries too.
 */
const MODES = Object.entries(ButtonMode);

interface CellProps {
  text: string;
  button: Omit<StoryArgs, 'knobs' | 'action'>;
}

/** Every form of a button of one colour and mode, each beside its disabled twin. */
const Cell = ({ text, button }: CellProps) => {
  // The text and the lozenge shape are for the text buttons alone. The icon buttons spread the
  // plain props instead, and so get neither.
  const lozenge = { ...button, text, shape: ButtonTextShape.Lozenge };
  return (
    <View style={styles.cell}>
      <GorlinButton {...lozenge} />
      <GorlinButton {...lozenge} disabled />
      <GorlinButton {...lozenge} shadowElevation="E2" />
      <GorlinButton {...lozenge} shadowElevation="E2" disabled />
      <GorlinIconButton {...button} iconName={GorlinIcons.Delete} />
      <GorlinIconButton {...button} iconName={GorlinIcons.Delete} disabled />
      <GorlinIconButton {...button} iconName={GorlinIcons.Alarm} label="Label" />
      <GorlinIconButton {...button} iconName={GorlinIcons.Alarm} label="Label" disabled />
    </View>
  );
};

/**
 * Knobs and action are taken out by name so that they do not travel on to the buttons with the
 * rest. In the cells, colour and mode come after that rest, so those of the table win over those
 * among the story's args.
 */
const Grid: Story = ({ knobs, action: _action, ...button }) => {
  const text = knobs.text('text', 'Button');
  return (
    <FillingView>
      <View style={styles.row}>
        {MODES.map(([name]) => (
          <GorlinText key={name} variant={TextVariant.Separator} style={styles.heading}>
            {name.toUpperCase()}
          </GorlinText>
        ))}
      </View>
      <ScrollView>
        {Object.entries(ButtonColor).map(([name, color]) => (
          <Fragment key={name}>
            <GorlinDivider />
            <GorlinText variant={TextVariant.BodyRegular}>{name}</GorlinText>
            <View style={styles.row}>
              {MODES.map(([modeName, mode]) => (
                <Cell key={modeName} text={text} button={{ ...button, color, mode }} />
              ))}
            </View>
          </Fragment>
        ))}
      </ScrollView>
    </FillingView>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  heading: { flex: 1, textAlign: 'center', paddingBottom: 8 },
  cell: { flex: 1, alignItems: 'center', gap: 12, paddingVertical: 12, paddingHorizontal: 4 },
});

export default { Grid };
