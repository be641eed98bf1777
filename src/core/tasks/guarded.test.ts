import { createAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { expect, it, onTestFinished, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { takeEvery, takeLatest } from './guarded';

it('goes on with every task after a worker has failed, whichever way', async () => {
  const run = await Run.start();
  onTestFinished(() => run.end());
  const fail = createAction('FAIL');
  const work = createAction<string>('WORK');
  const done: string[] = [];
  const channel = stdChannel();
  runSaga({ channel }, function* () {
    yield* takeEvery(fail, () => {
      throw new Error('At once');
    });
    yield* takeLatest(fail, () => Promise.reject(new Error('Later')));
    yield* takeEvery(work, ({ payload }) => done.push(payload));
  });
  channel.put(fail());
  await vi.advanceTimersByTimeAsync(0);
  channel.put(work('the next one'));
  expect(done).toEqual(['the next one']);
});
