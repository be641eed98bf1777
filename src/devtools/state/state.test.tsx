import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle } from '@/account/testing/showScreen';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { setUserCredentials } from '@/core/session/authActions';
import DebugStoreScreen from './DebugStoreScreen';
import { fieldPieces } from './fieldPieces';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

it('shows the slices that are asked for, as they are now, and no secret', async () => {
  drawOnPhone(run, <DebugStoreScreen />);
  await settle();
  fireEvent.change(screen.getByLabelText('Filter'), { target: { value: 'AUTH' } });
  await settle();
  expect(screen.getAllByRole('heading').map(({ textContent }) => textContent)).toEqual(['auth']);
  act(() => run.store.dispatch(setUserCredentials('ida@example.com', 'sailing-away')));
  await settle();
  screen.getByText(/ida@example.com/);
  expect(document.body.textContent).not.toContain('sailing-away');
  fireEvent.change(screen.getByLabelText('Filter'), { target: { value: 'tokens' } });
  await settle();
  expect(screen.queryAllByRole('heading')).toEqual([]);
});

it('cuts a long field at the ends of its lines, and loses nothing of it', () => {
  const places = Array.from({ length: 1000 }, (_, index) => ({ title: `Skerry ${index}` }));
  const slice = { places, note: 'x'.repeat(7000), password: 'sailing-away' };
  const pieces = fieldPieces(slice, 'places');
  expect(pieces.every((piece) => piece.length <= 3000 && !piece.endsWith('\n'))).toBe(true);
  expect(pieces.join('\n')).toBe(`places: ${JSON.stringify(places, null, 2)}`);
  expect(fieldPieces(slice, 'note').join('')).toBe(`note: "${slice.note}"`);
  expect(fieldPieces(slice, 'password')).toEqual(['password: ""']);
});
