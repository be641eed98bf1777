import { type ReactNode, useState } from 'react';
import { useWindowDimensions, type ViewStyle } from 'react-native';
import { OrvaneHintContainer } from './OrvaneHintContainer';

export interface HintWidths {
  /** Of the label, as it came out; 0 before that. */
  hintWidth: number;
  windowWidth: number;
}
type StyleByWidth = (widths: HintWidths) => ViewStyle;

interface Props {
  config: string;
  hintBoxStyles?: StyleByWidth;
  triangleStyles?: StyleByWidth;
  labelWrapperStyles?: StyleByWidth;
  onWillUnmount?: () => void;
  children?: ReactNode;
}

const plain: StyleByWidth = () => ({});
const HIDDEN: ViewStyle = { opacity: 0 };

/** A hint whose place depends on how wide its text comes out. Until that is known, it can't be seen. */
export const WidthAwareHint = ({
  hintBoxStyles = plain,
  triangleStyles = plain,
  labelWrapperStyles = plain,
  ...hint
}: Props) => {
  const [hintWidth, setHintWidth] = useState(0);
  const widths = { hintWidth, windowWidth: useWindowDimensions().width };
  const unmeasured = hintWidth === 0 && HIDDEN;
  return (
    <OrvaneHintContainer
      {...hint}
      hintBoxStyles={[hintBoxStyles(widths), unmeasured]}
      triangleStyles={[triangleStyles(widths), unmeasured]}
      labelWrapperStyles={labelWrapperStyles(widths)}
      onLabelWrapperLayout={({ nativeEvent }) => setHintWidth(nativeEvent.layout.width)}
    />
  );
};
