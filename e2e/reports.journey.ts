/*
 * Walks twice through the collecting of a system report, first over a network that was found and
 * then over one entered by hand. The first report has to wait for internet; at the end both are
 * expected at the storage.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { lookAround, openWorld, signIn, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
});
afterAll(() => world.close());

/** The buttons of one step lie where those of the one before did. */
const press = async (name: string) => {
  await lookAround(world.page);
  // Takes the last match, as an earlier step's button of the same name may still be in the page.
  await world.page.getByRole('button', { name }).last().click();
};
const sees = (text: string | RegExp) => world.page.getByText(text).last().waitFor();

it('collects what the chartplotters report, and sends it to support', async () => {
  const { page, simulators } = world;
  await page.goto(`${simulators.origin}/#!/help_and_feedback_screen`);
  // An address that differs just after the # doesn't load the page anew, so the reload makes the
  // application start on that screen.
  await page.reload();
  await page.getByText('System report', { exact: true }).click();
  await press('GET STARTED');
  await page.getByText('Skjærgård').click();
  await sees('Devices found');
  await press('Continue');
  await sees(/connect to the internet/);
  await page.getByText('Enter now').click();
  await page.getByRole('textbox').fill('ABC12345');
  await press('Next');
  await press('Continue');
  // The boat's Wi-Fi is left for the internet, which this phone has nowhere else.
  await sees('System report saved');
  await press('Close');
  await sees('WAITING TO BE SENT');

  await press('GET STARTED');
  await press('Add other network');
  await press('Connect manually');
  await press('Open Wi-Fi settings');
  // The Wi-Fi settings stand in a frame of their own, which locators of the page don't reach into.
  const panel = page.frameLocator('iframe').last();
  await panel.getByLabel('Network').selectOption('Skjærgård');
  await panel.getByLabel('Passphrase').fill('fair-winds');
  await panel.getByRole('button', { name: 'Connect' }).click();
  await page.goto(`${simulators.origin}/#!/help_and_feedback_screen`);
  await page.reload();
  await page.getByText('System report', { exact: true }).click();
  // Bound to the start and in capitals, so WAITING TO BE SENT doesn't pass for it.
  await sees(/^SENT /);
  const sent = simulators.requests.filter(({ path }) => path.startsWith('/report-storage'));
  // Counts different paths, so a repeated upload to the same one doesn't pass for a second.
  expect(new Set(sent.map(({ path }) => path)).size).toBe(2);
});
