import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { createInterface } from 'node:readline';
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { launchBrowser, openAccountPages, SKIPPER } from './browser';

/** In the folder that `npm start` uses as well, which the bundler has to leave alone. */
const DATA = '.data';

let folder: string;
let started: ChildProcess;
let address: string | undefined;
let browser: Browser;

const freePort = async () => {
  const server = createServer().listen(0);
  await once(server, 'listening');
  const found = server.address();
  server.close();
  await once(server, 'close');
  return String(typeof found === 'object' && found?.port);
};

beforeAll(async () => {
  mkdirSync(DATA, { recursive: true });
  folder = mkdtempSync(`${DATA}/journey-`);
  const settings = {
    PORT: await freePort(),
    CLOUD_PORT: await freePort(),
    DATA_FILE: `${folder}/cloud.sqlite`,
    // What the test runner says about itself is no setting of the application.
    NODE_ENV: 'development',
  } as const;
  started = spawn(process.execPath, ['--import', 'tsx', 'scripts/start.mts'], {
    env: { ...process.env, ...settings },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  if (started.stdout) {
    for await (const line of createInterface(started.stdout)) {
      address = /^Open (\S+)/.exec(line)?.[1];
      if (address) break;
    }
  }
  browser = await launchBrowser();
}, 300_000);

afterAll(async () => {
  await browser?.close();
  if (started?.exitCode === null) {
    started.kill();
    await once(started, 'exit');
  }
  rmSync(folder, { recursive: true, force: true });
});

it.each([
  ['en-GB', 'Enter your e-mail address', 'Get started'],
  ['fr-FR', 'Saisissez votre adresse e-mail', 'Commencer'],
])('lets a developer in who speaks %s, and goes on', async (locale, invitation, getStarted) => {
  expect(address).toBeDefined();
  const context = await browser.newContext({ locale });
  const page = await context.newPage();
  // Whoever changes the sources meanwhile would have the page loaded anew amid the sign-in.
  await page.routeWebSocket(/\/(hot|message)$/, () => {});
  await page.goto(address ?? '');
  await page.getByText(invitation).first().waitFor({ timeout: 60_000 });
  const pages = await openAccountPages({ page }, SKIPPER.email);
  await pages.getByLabel('Password').fill(SKIPPER.password);
  await pages.getByRole('button', { name: 'Sign in' }).click();
  await page.getByRole('button', { name: getStarted }).waitFor({ timeout: 60_000 });
  await context.close();
  expect(started.exitCode).toBeNull();
});
