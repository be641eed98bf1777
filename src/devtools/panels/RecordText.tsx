import { PaperText } from '@/ui/paper';
import { printed } from './printed';

interface Props {
  /** Stands before the record, with the blank that it wants. */
  label?: string;
  record: unknown;
}

/** A record of the state or of a device, which can be copied. */
export const RecordText = ({ label = '', record }: Props) => (
  <PaperText selectable>{label + printed(record)}</PaperText>
);
