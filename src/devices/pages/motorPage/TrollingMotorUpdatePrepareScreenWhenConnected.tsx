import { PrepareUpdate } from './PrepareUpdate';

const TrollingMotorUpdatePrepareScreenWhenConnected = () => (
  <PrepareUpdate title="start_update_process" start="start_update" />
);
export default TrollingMotorUpdatePrepareScreenWhenConnected;
