import { notBuilt } from './notBuilt';

/** Takes note that the downloaded charts belong to the chart style of today. */
export const updateMapVersion = () => notBuilt('the version of the downloaded charts stays as it was');

/** Asks once more, then deletes every downloaded chart. */
export const deleteAllOfflinePacks = () => notBuilt('there is nothing to delete');

/** Tells the user when the downloaded charts belong to an older chart style. */
export const validateVersionAndUpdateOfflinePacks = () =>
  notBuilt('the age of the downloaded charts is not checked');
