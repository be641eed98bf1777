import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { BoatNetwork } from '../../../simulators/boat/network/boatNetwork';
import { webPort } from '../../../simulators/boat/network/ports';
import { cancelUploaderTask, removeUploaderTask, requestUploadTask } from './uploader';
import { getUploaderTask, getUploaderTasks, UploadType } from './uploaderState';

const FILE = { filePath: 'reports/a "b".upd', type: UploadType.TARQ, headers: {} };

let run: Run;
let boat: BoatNetwork;
let received: Request[];
let status: number;
const upload = (options = {}) =>
  run.store.dispatch(requestUploadTask('7', { ...FILE, url: 'http://127.0.0.60/put', ...options }));
const settle = () => vi.advanceTimersByTimeAsync(100);

beforeEach(async () => {
  [received, status] = [[], 200];
  run = await Run.start();
  boat = new BoatNetwork();
  const answer = async (request: Request) => {
    received.push(request);
    return new Response('', { status });
  };
  boat.add({ id: 'store', address: '127.0.0.60', ports: { 80: webPort({ answer }) } });
  run.phone.goAboard(boat.phone('skerry'));
  await run.phone.platform.files.writeText(FILE.filePath, 'content');
});
afterEach(() => run.end());

it('sends a file as it is, or as a field of a form', async () => {
  const ended = [upload()];
  await settle();
  expect(await received[0]?.text()).toBe('content');
  expect(getUploaderTask(run.state, '7')).toMatchObject({ responseCode: 200, percentage: 100 });

  await run.store.dispatch(removeUploaderTask('7'));
  ended.push(upload({ multipartFiled: 'report', httpMethod: 'POST' }));
  await settle();
  const field = (await received[1]?.formData())?.getAll('report')[0];
  expect(field).toMatchObject({ name: 'a "b".upd' });
  expect(field instanceof File && (await field.text())).toBe('content');
  expect(await Promise.all(ended)).toEqual(['success', 'success']);
});

it('forgets a file that was refused, or given up, and not the one that has taken its place', async () => {
  status = 507;
  const refused = upload();
  await settle();
  expect([await refused, getUploaderTasks(run.state)]).toEqual([507, []]);

  boat.change('store', { delay: 1000 });
  const cancelled = upload();
  await settle();
  // On Android it goes on also behind another application.
  expect(run.phone.backgroundWork.has('download')).toBe(true);
  run.store.dispatch(cancelUploaderTask('7'));
  expect([await cancelled, getUploaderTasks(run.state)]).toEqual(['cancelled', []]);
  expect(run.phone.backgroundWork.has('download')).toBe(false);

  const replaced = upload();
  await settle();
  await run.store.dispatch(removeUploaderTask('7'));
  status = 200;
  const newest = upload();
  expect(await replaced).toBe('cancelled');
  await vi.advanceTimersByTimeAsync(3000);
  expect([await newest, getUploaderTask(run.state, '7')?.percentage]).toEqual(['success', 100]);
});

it('gives up when nobody takes or answers anything any more', async () => {
  boat.change('store', { isSilent: true });
  const silent = upload();
  await vi.advanceTimersByTimeAsync(120_000);
  expect([await silent, getUploaderTask(run.state, '7')?.error?.message]).toEqual([
    'failure',
    'The other side is silent',
  ]);
});
