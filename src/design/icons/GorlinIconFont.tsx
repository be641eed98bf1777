import { type StyleProp, Text, type TextStyle } from 'react-native';
import type { GorlinFontIconName } from './fontIcons';
import { gorlinIconSelection } from './gorlinIconSelection';

interface Props {
  name: GorlinFontIconName;
  size: number;
  color: string;
  style?: StyleProp<TextStyle>;
}

/** Draws a glyph of the icon font. It never grows with the phone's text size, and screen readers pass it over. */
export const GorlinIconFont = ({ name, size, color, style }: Props) => {
  const codePoint: number | undefined = gorlinIconSelection[name];
  const drawn: TextStyle = {
    fontFamily: 'GorlinIcons',
    fontWeight: 'normal',
    fontStyle: 'normal',
    fontSize: size,
    lineHeight: size,
    color,
  };
  return (
    <Text aria-hidden allowFontScaling={false} selectable={false} style={[drawn, style]}>
      {codePoint && String.fromCodePoint(codePoint)}
    </Text>
  );
};
