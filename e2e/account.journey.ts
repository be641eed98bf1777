import { afterAll, beforeAll, expect, it } from 'vitest';
import { openAccountPages, openWorld, type World } from './browser';

let world: World;
beforeAll(async () => {
  world = await openWorld();
});
afterAll(() => world?.close());

const map = () => world.page.getByText('Settings', { exact: true });

it('lets somebody turn back from the sign-in', async () => {
  const pages = await openAccountPages(world, 'newcomer@example.com');
  await pages.getByRole('button', { name: 'Cancel' }).click();
  await expect.poll(() => pages.isClosed()).toBe(true);
  await world.page.getByRole('button', { name: 'Next', disabled: false }).waitFor();
  expect(await world.page.getByRole('dialog').count()).toBe(0);
});

const userConsentData = {
  hasAcceptedPrivacyPolicy: true,
  hasAnalyticsConsent: false,
  hasMarketingConsent: true,
  hasBoaterFeedbackConsent: false,
};

it('leads a newcomer to the chart, who is still signed in after a restart without the internet', async () => {
  const pages = await openAccountPages(world, 'newcomer@example.com');
  await pages.getByLabel('New password').fill('fair-winds');
  await pages.getByLabel('First name').fill('Ida');
  await pages.getByRole('button', { name: 'Create account' }).click();

  const { page, simulators } = world;
  await page.getByRole('button', { name: 'Get started' }).click();
  expect(pages.isClosed()).toBe(true);
  await page.getByRole('checkbox', { name: 'I want to receive news' }).click();
  await page.getByRole('button', { name: 'Accept' }).click();
  await map().waitFor();
  await expect
    .poll(() => simulators.requests.filter(({ method }) => method === 'PUT').map(({ body }) => body))
    .toContainEqual(expect.objectContaining({ user_settings: expect.objectContaining({ userConsentData }) }));

  world.simulators.orders.add({ drop: 'request' });
  await world.restart();
  await map().waitFor();
});
