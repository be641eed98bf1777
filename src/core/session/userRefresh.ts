import { perRun } from '../store/holder';

const userRefresh = perRun(() => ({ isRequested: false }));

/** Lets the next load of the user's data begin with the user's own record. */
export const requestUserRefresh = () => {
  userRefresh().isRequested = true;
  return true;
};

export const isUserRefreshRequested = () => userRefresh().isRequested;
export const userRefreshed = () => {
  userRefresh().isRequested = false;
};
