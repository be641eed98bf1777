import { StyleSheet, Text, type TextProps, type TextStyle } from 'react-native';
import type { TextFace } from '@/design/text/textFaces';
import { type ThemeProp, withTheme } from '../theme/withTheme';

const faceOf = (weight: TextStyle['fontWeight']): TextFace => {
  const thickness = weight === 'bold' ? 700 : Number(weight);
  if (thickness >= 700) return 'NotoSansDisplay-Bold';
  if (thickness >= 600) return 'NotoSansDisplay-SemiBold';
  return thickness >= 500 ? 'NotoSansDisplay-Medium' : 'NotoSansDisplay-Regular';
};

/** The text of this kit: a style's weight picks the face, since phones don't thicken one themselves. */
export const PaperText = withTheme(function PaperText({ theme, style, ...text }: TextProps & ThemeProp) {
  const { fontWeight, ...own } = StyleSheet.flatten(style) ?? {};
  const base: TextStyle = { fontFamily: faceOf(fontWeight), fontSize: 14, color: theme.colors.text };
  return <Text {...text} style={[base, own]} />;
});
