/*
 * Draws the small line of text under a field and, for errors, also hands the text to useSpoken and
 * spreads what comes back onto the line. The colours come from the theme by way of
 * withThemedStyles, which passes in the result of createStyles as `styles`. Only the error type
 * has a look of its own: a warning is drawn like an info.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useSpoken } from '../notice/useSpoken';
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';
import { type WithGorlinStylesType, withThemedStyles } from '../theme/withThemedStyles';

export const HelperInputTextType = { Error: 'error', Warning: 'warning', Info: 'info' } as const;
export type HelperInputTextType = (typeof HelperInputTextType)[keyof typeof HelperInputTextType];

interface Props {
  type?: HelperInputTextType;
  variant?: TextVariant;
  /**
   * Last in the list of styles, so it can replace the margin and even the error colour.
   */
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

const HelperInputText = ({
  styles,
  type = HelperInputTextType.Info,
  variant = TextVariant.Caption,
  style,
  children,
}: Props & WithGorlinStylesType<ReturnType<typeof createStyles>>) => {
  const isError = type === HelperInputTextType.Error;
  // Called for every type, since a hook must not be skipped between renders. Children that aren't
  // a plain string still get the error colour, but no text goes to the hook.
  const spoken = useSpoken([isError && typeof children === 'string' ? children : undefined]);
  return (
    <GorlinText
      {...(isError && spoken)}
      variant={variant}
      style={[styles.line, isError && styles.error, style]}
    >
      {children}
    </GorlinText>
  );
};

const createStyles = ({ gorlinChips }: WithGorlinStylesType['theme']) =>
  StyleSheet.create({
    line: { marginTop: 8, color: gorlinChips.Base.subOn },
    // Small text: the surface colour of the same meaning is too pale for it by day.
    error: { color: gorlinChips.NegativeTranslucentDefault.on },
  });

/** A line under a field: a hint, or what is wrong with the text. */
export const GorlinHelperInputText = withThemedStyles(createStyles)(HelperInputText);
