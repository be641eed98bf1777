import type { ComponentProps } from 'react';
import { HelperText } from 'react-native-paper';

type Props = ComponentProps<typeof HelperText>;

/** A line under a field. Hidden, it keeps its place, but is read to nobody. */
export const PaperHelperText = ({ visible = true, ...line }: Props) => (
  <HelperText
    {...line}
    visible={visible}
    aria-hidden={!visible}
    aria-live={line.type === 'error' ? 'polite' : undefined}
  />
);
