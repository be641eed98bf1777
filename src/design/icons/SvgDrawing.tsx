import { useId, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { SvgXml } from 'react-native-svg';

interface Props {
  /** An SVG document. */
  xml: string;
  /** Without it, the drawing is as large as the document says. */
  size?: number;
  /** What the document draws in `currentColor`. */
  color?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * In a browser a name counts for the whole page: a drawing would take its gradients from the first one like it, and
 * lose them while that one is on a hidden screen.
 */
const withOwnNames = (xml: string, own: string) => xml.replace(/\bid="|url\(#|href="#/g, `$&${own}`);

export const SvgDrawing = ({ xml, size, ...look }: Props) => {
  const own = useId();
  const document = useMemo(() => withOwnNames(xml, own), [xml, own]);
  const square = size === undefined ? {} : { width: size, height: size };
  return <SvgXml xml={document} override={{ ...look, ...square }} />;
};
