import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setScreenOrientation } from '@/core/deviceState/screen';
import { startHomeHarborSetupFlow } from './harborSearch';
import { setActiveStep } from './homeHarborState';
import { SetHomeHarborBottomSheet } from './SetHomeHarborBottomSheet';
import { SetHomeHarborSheetIcon } from './SetHomeHarborHeader';

afterEach(cleanup);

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

it('goes on after its first button, also when the title above was touched meanwhile', async () => {
  const run = await Run.start({ answer: () => [200, []] });
  drawOnPhone(run, <SetHomeHarborBottomSheet moveBottomSheetToIndex={vi.fn()} scrollContainerTo={vi.fn()} />);
  const search = run.store.dispatch(startHomeHarborSetupFlow());
  fireEvent.click(screen.getByText('Harbor location'));
  await act(() => search);
  expect(run.state.homeHarbor.activeStep).toBe(1);
  fireEvent.click(screen.getByText('Harbor location'));
  expect(run.state.homeHarbor.activeStep).toBe(0);
  run.end();
});

it('has a way back and room for its first button beside the chart, on a phone that lies on its side', async () => {
  const run = await Run.start();
  const moves = { moveBottomSheetToIndex: vi.fn(), scrollContainerTo: vi.fn() };
  drawOnPhone(
    run,
    <>
      <SetHomeHarborSheetIcon />
      <SetHomeHarborBottomSheet {...moves} />
    </>,
  );
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect([
    moves.moveBottomSheetToIndex.mock.lastCall,
    screen.queryByRole('button', { name: 'Back' }),
  ]).toEqual([[1], null]);
  act(() => void run.store.dispatch(setScreenOrientation('LANDSCAPE-LEFT')));
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(moves.moveBottomSheetToIndex.mock.lastCall).toEqual([2]);
  expect(screen.getByRole('button', { name: 'Back' })).toBeTruthy();
  run.end();
});
