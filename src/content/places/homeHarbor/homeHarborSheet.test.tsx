import { act } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setActiveStep } from './homeHarborState';
import { SetHomeHarborBottomSheet } from './SetHomeHarborBottomSheet';

it('begins at the top with each step, however far down the harbor stood', async () => {
  const run = await Run.start();
  const scrollContainerTo = vi.fn();
  drawOnPhone(
    run,
    <SetHomeHarborBottomSheet moveBottomSheetToIndex={vi.fn()} scrollContainerTo={scrollContainerTo} />,
  );
  scrollContainerTo.mockClear();
  act(() => void run.store.dispatch(setActiveStep(2)));
  expect(scrollContainerTo.mock.lastCall).toEqual([0]);
  run.end();
});
