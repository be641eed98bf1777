/*
 * Drives the log screen end to end on a test phone. Entries go in through the module-level log
 * functions, are read back from the screen and from the phone's key-value storage, and are then
 * cleared and looked for again after a second mount.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle } from '@/account/testing/showScreen';
import { drawOnPhone } from '@/app/testing/drawOnPhone';
import { Run } from '@/app/testing/run';
import { LogProvider, useLog } from '@/core/liveLog/LogProvider';
import { logError, logInfo, setLogContext } from '@/core/liveLog/liveLog';
import LogScreen from './LogScreen';

/**
 * Hands the provider's log to the module-level functions while rendering, so it has to be drawn
 * inside LogProvider before the test writes anything.
 */
const Lender = () => {
  setLogContext(useLog());
  return null;
};

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => run.end());

const open = async () => {
  const drawn = drawOnPhone(
    run,
    <LogProvider>
      <Lender />
      <LogScreen />
    </LogProvider>,
  );
  await settle();
  return drawn;
};

it('shows what is written, the newest last, until somebody clears it for good', async () => {
  const { unmount } = await open();
  expect(screen.queryByRole('button')).toBeNull();
  act(() => logInfo('Fetched https://unit.example/?token=unit-7'));
  act(() => logError({ reason: 'The unit is gone' }));
  await settle();
  expect(screen.getAllByText(/^\[/).map(({ textContent }) => textContent)).toEqual([
    '[INFO] Fetched https://unit.example/?token=',
    '[ERROR] {"reason":"The unit is gone"}',
  ]);
  // The stored copy is checked as well as the screen, since hiding the token's value only when
  // drawing would still leave it on the phone.
  expect(await run.phone.platform.keyValue.get('liveLogs')).not.toContain('unit-7');
  fireEvent.click(screen.getByText('Clear Logs'));
  await settle();
  unmount();
  // A second mount on the same phone shows that clearing reached the storage, not just the state
  // of the first provider.
  await open();
  screen.getByText('No logs yet');
});
