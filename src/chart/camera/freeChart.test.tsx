import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, onTestFinished } from 'vitest';
import { Run } from '@/app/testing/run';
import { setScreenOrientation } from '@/core/deviceState/screen';
import { useMainMapInset } from './freeChart';

it('keeps the middle of the chart beside the sheet in a window that was made narrower', async () => {
  const run = await Run.start();
  onTestFinished(() => run.end());
  run.store.dispatch(setScreenOrientation('LANDSCAPE-LEFT'));
  run.phone.scripted.screen = { width: 844, height: 390 };
  const { result } = renderHook(useMainMapInset, {
    wrapper: ({ children }) => <Provider store={run.store}>{children}</Provider>,
  });
  expect(result.current).toEqual([0, 0, 0, 390]);
  run.phone.scripted.screen = { width: 412, height: 390 };
  act(() => run.phone.heard.resize.tell());
  expect(result.current).toEqual([0, 0, 0, 339]);
});
