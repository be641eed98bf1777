import { afterAll, beforeAll, it } from 'vitest';
import { openWorld, signIn, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
  await signIn(world);
});
afterAll(() => world.close());

const press = (name: string | RegExp) => world.page.getByRole('button', { name }).last().click();
const sees = (text: string) => world.page.getByText(text, { exact: true }).last().waitFor();

it('fetches new software for a chartplotter, brings it to its memory card, and sees it installed', async () => {
  const { page, simulators } = world;
  const { boatNetwork } = simulators;

  await page.goto(`${simulators.origin}/#!/my_devices_screen`);
  await page.reload();
  await press('Add device');
  await press('I see a QR code');
  await page.getByRole('textbox').fill(boatNetwork.units.find(({ id }) => id === 'helm')?.code ?? '');
  await press('OK');
  await press('Skip these devices');

  const toInfo = () => page.getByText('Device info', { exact: true }).last().click();
  await toInfo();
  await sees('Ready to update (65.1.220)');
  await press('Update');
  await sees('Restart your chartplotter now to finish the update. It takes a few minutes.');
  await press('OK');

  boatNetwork.change('helm', { isAway: true });
  await page.goBack();
  await press('Connect');
  boatNetwork.change('helm', { isAway: false });
  await toInfo();
  await sees('65.1.220');
  await page.getByText('Pending verification...').waitFor({ state: 'detached' });
});
