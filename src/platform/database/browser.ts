import { createDatabases } from './createDatabases';
import { loadedLater } from './loadedLater';

export const databases = createDatabases(
  loadedLater(async () => (await import('./browserEngine')).createBrowserEngine()),
);
