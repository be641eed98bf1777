import type { Persistence } from './persistence';

let current: Persistence | undefined;

/** What writes the state of the running application. */
export const persistence = (): Persistence => {
  if (!current) {
    throw new Error('The state is written before the application has been created');
  }
  return current;
};

export const installPersistence = (created: Persistence) => {
  current = created;
};
