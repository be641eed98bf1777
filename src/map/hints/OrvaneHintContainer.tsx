import { type ReactNode, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { PaperHint, type PaperHintProps } from '@/ui/paper/hint/PaperHint';
import { getHintConfiguration } from './hintConfiguration';
import { getHintsBundle } from './hintsBundleState';
import { getVisibleHint } from './hintsState';

export interface OrvaneHintContainerProps
  extends Pick<
    PaperHintProps,
    'hintBoxStyles' | 'triangleStyles' | 'labelWrapperStyles' | 'onLabelWrapperLayout'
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
