import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import type { DatabaseEngine } from './createDatabases';
import type { DatabaseRow } from './database';

export const phoneEngine: DatabaseEngine = {
  async connect(name) {
    const database = await openDatabaseAsync(name);
    return {
      run: async (statement, values) => {
        await database.runAsync(statement, [...values]);
      },
      read: (query, values) => database.getAllAsync<DatabaseRow>(query, [...values]),
      runAll: (statements) => database.execAsync(statements),
      save: async () => {},
      close: () => database.closeAsync(),
    };
  },
  async remove(name) {
    // To remove one that isn't there is an error to the package.
    await (await openDatabaseAsync(name)).closeAsync();
    await deleteDatabaseAsync(name);
  },
};
