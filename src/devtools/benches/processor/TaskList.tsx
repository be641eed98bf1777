/*
 * Shows each task as its own record, keyed by id.
 */
import { RecordText } from '../../panels/RecordText';

export const TaskList = ({ tasks }: { tasks: readonly { id: string }[] }) =>
  tasks.map((task) => <RecordText key={task.id} record={task} />);
