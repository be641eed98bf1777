import { act, fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppModals } from '@/app/navigation/modals';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { openMoreItemActions } from '@/chart/inspector/itemMenus';
import { ActionBar } from './ActionBar';

const marina = {
  _id: 'm1',
  name: 'Marina',
  item_type: 'PUBLIC_PLACE',
  geometry: { type: 'Point' as const, coordinates: [10, 59] as [number, number] },
};

it('bookmarks a public place, and asks before it removes the bookmark', async () => {
  const run = await Run.start({ answer: () => [200, { id: 'b1', _id: 'b1', object_id: 'm1' }] });
  drawOnPhone(
    run,
    <>
      <ActionBar selectedItem={marina} />
      <AppModals />
    </>,
  );
  const buttons = () => screen.queryAllByRole('button', { name: /bookmark/i });
  const press = async (button?: HTMLElement) => {
    fireEvent.click(button!);
    await act(() => vi.advanceTimersByTimeAsync(1));
  };
  await act(() => run.store.dispatch(openMoreItemActions(marina)));
  expect(buttons().map((button) => button.getAttribute('aria-label'))).toEqual(['Bookmark']);

  await press(buttons()[0]);
  expect(buttons().map((button) => button.getAttribute('aria-label'))).toEqual(['Remove bookmark']);
  await press(buttons()[0]);
  expect(run.sent.map(({ method }) => method)).toEqual(['PUT']);
  await press(screen.getByRole('button', { name: 'Delete' }));
  expect(run.sent.map(({ method }) => method)).toEqual(['PUT', 'DELETE']);
  expect(run.state.bookmarks.bookmarks).toMatchObject([{ deleted: true }]);
  run.end();
});
