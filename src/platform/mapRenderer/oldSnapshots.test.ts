import { expect, it } from 'vitest';
import { createTestPlatform } from '../testing/testPlatform';
import { removeOldSnapshots } from './oldSnapshots';

it("deletes an iPhone's old pictures of the chart, and none of the user's files", async () => {
  const { files } = createTestPlatform().platform;
  const names = ['mlrn-snapshot-7A1F.png', 'Island.gpx', 'photos/mlrn-snapshot-7A1F.png'];
  await Promise.all(names.map((name) => files.writeText(`${files.documents}/${name}`, '…')));
  await removeOldSnapshots(files);
  expect(await Promise.all(names.map((name) => files.exists(name)))).toEqual([false, true, true]);
});
