import { Text, type TextProps } from 'react-native';
import { literalPattern } from '@/core/literalPattern';
import { GorlinText, type TextVariant } from '@/design';
import { typography } from '@/design/text/typography';

interface Props extends Omit<TextProps, 'children'> {
  children: string;
  highlight?: string;
  variant?: TextVariant;
  color?: string;
}

/** A name with what was typed of it in bold. */
export const SearchTermHighlight = ({ children: name, highlight, ...text }: Props) => {
  // Every second piece is what stood between the others.
  const pieces = highlight ? name.split(new RegExp(`(${literalPattern(highlight)})`, 'gi')) : [name];
  return (
    <GorlinText {...text}>
      {pieces.map((piece, index) =>
        index % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: the pieces have nothing else to tell them apart
          <Text key={index} style={BOLD}>
            {piece}
          </Text>
        ) : (
          piece
        ),
      )}
    </GorlinText>
  );
};

const BOLD = { fontFamily: typography.BodyBold.fontFamily };
