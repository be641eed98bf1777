import type { PropsWithChildren } from 'react';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';

export interface PanelProps {
  /** Goes back to the choice of panels. A panel that is opened as a screen has a header for that. */
  exitAction?: () => void;
}

export const ProtocolPanel = ({ exitAction, children }: PropsWithChildren<PanelProps>) => (
  <BenchScreen isWithoutHeader={exitAction !== undefined}>
    <BenchButton label="Exit" onPress={exitAction} />
    {children}
  </BenchScreen>
);
