import { type ReactNode, useEffect, useState } from 'react';
import { useWindowDimensions, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { PaperHint, type PaperHintProps } from '@/ui/paper/hint/PaperHint';
import { getHintConfiguration } from './hintConfiguration';
import { getHintsBundle } from './hintsBundleState';
import { getVisibleHint } from './hintsState';

interface OrvaneHintContainerProps
  extends Pick<
    PaperHintProps,
    'hintBoxStyles' | 'triangleStyles' | 'labelWrapperStyles' | 'roomBelow' | 'onLabelWrapperLayout'
  > {
  /** The hint's key. One without a row in the table is never shown. */
  config: string;
  onWillUnmount?: () => void;
  /** The control that the hint points at. */
  children?: ReactNode;
}

const isCalledFor = (label: string) => (state: RootState) =>
  getHintsBundle(state).includes(label) || getVisibleHint(state) === label;

/** Lets a control have a hint, which shows a while after it has been called for. */
export const OrvaneHintContainer = ({
  config,
  onWillUnmount,
  children,
  ...bubble
}: OrvaneHintContainerProps) => {
  const row = getHintConfiguration()[config];
  const isTriggered = useSelector(isCalledFor(row?.label ?? '')) && row !== undefined;
  const [due, setDue] = useState('');

  useEffect(() => {
    if (!row || !isTriggered) {
      return undefined;
    }
    const timer = setTimeout(() => setDue(row.label), row.entryDelay);
    return () => {
      clearTimeout(timer);
      setDue('');
    };
  }, [row, isTriggered]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, at the end
  useEffect(() => () => onWillUnmount?.(), []);

  return (
    <PaperHint
      {...bubble}
      isVisible={isTriggered && due === row?.label}
      label={row && t(`${row.label}_hint_label`)}
      position={row?.position}
    >
      {children}
    </PaperHint>
  );
};

export interface HintWidths {
  /** Of the label, as it came out; 0 before that. */
  hintWidth: number;
  windowWidth: number;
}
type StyleByWidth = (widths: HintWidths) => ViewStyle;

interface WidthAwareHintProps extends Pick<PaperHintProps, 'roomBelow'> {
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
}: WidthAwareHintProps) => {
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
