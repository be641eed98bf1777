import { PrepareUpdate } from './PrepareUpdate';

const TrollingMotorUpdatePrepareScreen = () => (
  <PrepareUpdate title="ble_update_step1_title" start="the_pellar_is_powered_up" />
);
export default TrollingMotorUpdatePrepareScreen;
