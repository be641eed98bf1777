import type { ComponentProps } from 'react';
import { HelperText } from 'react-native-paper';
import { useSpoken } from '@/design/notice/useSpoken';

type Props = ComponentProps<typeof HelperText>;

/** A line under a field. Hidden, it keeps its place, but is read to nobody. */
export const PaperHelperText = ({ visible = true, ...line }: Props) => {
  const isError = visible && line.type === 'error';
  useSpoken([isError && typeof line.children === 'string' ? line.children : undefined]);
  return <HelperText {...line} visible={visible} aria-hidden={!visible} />;
};
