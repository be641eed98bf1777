import { perRun } from '@/core/store/holder';
import { setTelvarConnectivityState } from './engineControl';

/** What the engine was told last. It is told of changes alone. */
const told = perRun(() => ({ isReachable: false }));

/** The start of the engine tells it by itself. */
export const rememberReachability = (isReachable: boolean) => {
  told().isReachable = isReachable;
};

export const tellReachability = (isReachable: boolean) => {
  if (isReachable !== told().isReachable) {
    rememberReachability(isReachable);
    setTelvarConnectivityState(isReachable);
  }
};
