/*
 * Shows a text in the type of a variant and the colours of the theme. The order of the styles
 * decides who wins: the given colour comes first, the caller's style may replace it, and the
 * variant's face, size and spacing come last and can't be replaced.
 */
import { type ComponentRef, memo, type Ref, useMemo } from 'react';
import { Text, type TextProps } from 'react-native';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { createTextStyles } from './createTextStyles';
import { splitLinkedText } from './linkedText';
import { TextLink } from './TextLink';
import { TextVariant } from './TextVariant';

interface Props extends TextProps {
  ref?: Ref<ComponentRef<typeof Text>>;
  variant?: TextVariant;
  /** The text colour of the plain surface, unless given. */
  color?: string;
  /** Called by a press on the words between `<link>` and `</link>`. */
  onLinkAction?: () => void;
}

export const GorlinText = memo(function GorlinText({
  variant = TextVariant.Label2,
  color,
  style,
  children,
  onLinkAction,
  ...text
}: Props) {
  const { gorlinChips } = useGorlinTheme().theme;
  const styles = useMemo(() => createTextStyles(gorlinChips, variant, color), [gorlinChips, variant, color]);
  // Only a single string is split, and only with a link action. Otherwise the children are shown
  // unchanged, including any `<link>` marks.
  const split = onLinkAction && splitLinkedText(children);

  return (
    <Text allowFontScaling={false} {...text} style={[styles.color, style, styles.default]}>
      {split ? (
        <>
          {split.before}
          <TextLink style={styles.underlined} onPress={onLinkAction}>
            {split.linked}
          </TextLink>
          {split.after}
        </>
      ) : (
        children
      )}
    </Text>
  );
});
