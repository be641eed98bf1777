/*
 * Shows text inputs in several forms, each wrapped so that it keeps what is typed. Knobs supply
 * the starting text, and a change of that knob mounts a new input, since the wrapper reads its
 * value at mount alone.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinIcon, GorlinInput, GorlinText, InputSize, TextVariant } from '@/design';
import { GorlinFontIcons } from '@/design/icons';
import type { Knobs } from '../browser/knobs';
import type { Story } from '../browser/story';

type Props = ComponentProps<typeof GorlinInput>;

/**
 * The empty default keeps the text a string from the first render on. Value and change handler
 * come after the spread, so a handler passed in by a story would not be called.
 */
const KeptInput = ({ value = '', ...input }: Props) => {
  const [text, setText] = useState(value);
  return (
    <View style={styles.whole}>
      <GorlinInput {...input} value={text} onChangeText={setText} />
    </View>
  );
};

/** Can be typed into, and begins anew with what the knob is turned to. */
const field = (knobs: Knobs, value: string, props?: Props) => {
  // Typing leaves the key as it is, so the typed text survives other knobs being turned. Extra
  // props may replace the placeholder, but not the value, which comes after them.
  const text = knobs.text('value', value);
  return (
    <KeptInput key={text} placeholder={knobs.text('placeholder', 'type_here')} {...props} value={text} />
  );
};

const FILLER =
  'We left the harbor at first light with a fair wind from the west, passed the lighthouse before noon and dropped the anchor in a quiet bay, well before the evening breeze. Nobody else was there but seals.';

/**
 * The filler is far longer than the minimum of 10, so the text has to be cut to fewer characters
 * to fall below it.
 */
const Multiline: Story = ({ knobs }) => {
  const value = knobs.text('value', FILLER);
  return (
    <KeptInput
      key={value}
      multiline
      numberOfLines={3}
      minLength={10}
      value={value}
      minLengthErrorText={knobs.text('text', 'sMinimum 10 characters')}
      placeholder={knobs.text('text', 'type_here')}
    />
  );
};

/**
 * The size is also the placeholder, so a field that has been emptied still tells which one it is.
 */
const Sizes: Story = () => (
  <View style={styles.sizes}>
    {Object.values(InputSize).map((size) => (
      <KeptInput key={size} size={size} value={size} placeholder={size} />
    ))}
  </View>
);

const unit = <GorlinText variant={TextVariant.Label1Bold}>m</GorlinText>;

/**
 * The stories with units, prefix and error differ from the basic one just in the extra props they
 * hand to the shared helper. The error text has its own knob, read in that story alone.
 */
export default {
  basic: (({ knobs }) => field(knobs, 'Value')) satisfies Story,
  multiline: Multiline,
  sizes: Sizes,
  'with units': (({ knobs }) =>
    field(knobs, '20.00', {
      textVariant: TextVariant.Display5,
      textAlign: 'right',
      suffix: unit,
    })) satisfies Story,
  'with prefix': (({ knobs }) =>
    field(knobs, 'Value', { prefix: <GorlinIcon name={GorlinFontIcons.Anchor} /> })) satisfies Story,
  error: (({ knobs }) =>
    field(knobs, 'Error', { errorLabel: knobs.text('error', 'Error example text') })) satisfies Story,
};

const styles = StyleSheet.create({
  whole: { width: '100%' },
  sizes: { width: '100%', gap: 8 },
});
