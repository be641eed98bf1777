/*
 * Renders the sheet and the bar of the route point editor over one store, then moves the chart
 * with setCamera and types through DOM events. Each test gets its own Run, so no typed position
 * carries over to the next.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { setCamera } from '../camera/mapState';
import { EditLocationSBCBottomBar, EditLocationSBCBottomSheet } from './routePoint';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  // Unmounting comes first, so that no component is still subscribed to the store when the run
  // ends.
  cleanup();
  run.end();
});

/**
 * The center is longitude first. act lets the effects finish, so the boxes have followed the chart
 * when it returns.
 */
const moveChart = (center: [number, number]) => act(() => void run.store.dispatch(setCamera({ center })));
const open = () => {
  render(
    <Provider store={run.store}>
      <EditLocationSBCBottomSheet moveBottomSheetToIndex={vi.fn()} />
      <EditLocationSBCBottomBar />
    </Provider>,
  );
  return screen.getAllByRole<HTMLInputElement>('textbox');
};
const type = (box: HTMLElement | undefined, value: string) => {
  fireEvent.focus(box!);
  fireEvent.change(box!, { target: { value } });
};
const isOffered = () => !screen.getByRole('button', { name: 'Finish' }).hasAttribute('aria-disabled');

it('takes no emptied box for the equator, and a point on the equator for what it is', () => {
  moveChart([10.5, 59.5]);
  const [latitude, longitude] = open();
  type(latitude, '');
  expect(isOffered()).toBe(false);
  // Emptying the box makes it invalid but leaves the stored latitude alone, which is why leaving
  // the box can bring 59.5 back.
  expect(run.state.searchByCoordinates).toMatchObject({ latitude: 59.5, longitude: 10.5 });
  fireEvent.blur(latitude!);
  expect([latitude?.value, isOffered()]).toEqual(['59.5', true]);
  moveChart([0, 0]);
  expect([latitude?.value, longitude?.value, isOffered()]).toEqual(['00', '000', true]);
});

it('shows what was typed in seconds as it was, when the chart has gone there', () => {
  moveChart([10.5, 59.5]);
  const [latitude] = open();
  fireEvent.click(screen.getByRole('button', { name: 'DMS' }));
  type(latitude, '5953');
  // This center lies a few billionths of a degree below 59°53', close enough for the typed value
  // to be kept instead of the rounded center.
  moveChart([10.5, 59.8833333301]);
  fireEvent.blur(latitude!);
  expect(latitude?.value).toBe("59°53'");
});
