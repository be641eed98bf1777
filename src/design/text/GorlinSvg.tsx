import { memo } from 'react';
import { useTheme } from 'react-native-paper';
import { SvgDrawing } from '../icons/SvgDrawing';
import type { GorlinTheme } from '../theme/themes';

interface Props {
  /** The picture, an SVG document. */
  xmlSvgSrc?: string;
  size?: number;
  /** What the picture draws in `currentColor`. */
  color?: string;
  testID?: string;
}

export const GorlinSvg = memo(function GorlinSvg({
  xmlSvgSrc = '',
  size = 24,
  color,
  testID = 'gorlin-svg',
}: Props) {
  // The material kit's own theme carries no chips: then black is all that is known to be seen.
  const { gorlinChips } = useTheme<Partial<GorlinTheme>>();
  return (
    <SvgDrawing
      xml={xmlSvgSrc}
      size={size}
      color={color ?? gorlinChips?.UI1Default.on ?? 'black'}
      testID={testID}
    />
  );
});
