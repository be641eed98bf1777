import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { provideChromium } from '../scripts/chromium.mts';
import { type Simulators, startSimulators } from '../simulators/server';

export const SKIPPER = { email: 'skipper@example.com', password: 'sailing-away' };
export const PHONE = { width: 390, height: 844 };
export const TABLET = { width: 1180, height: 820 };

/** The built application in a real browser, with the simulated cloud behind it. */
export interface World {
  simulators: Simulators;
  context: BrowserContext;
  page: Page;
  /** Ends the application as a killed process would, and starts it anew on the same device. */
  restart(): Promise<Page>;
  close(): Promise<void>;
}

// The built application looks for its services here.
const PORT = 28888;

export const openWorld = async (viewport = PHONE): Promise<World> => {
  const simulators = await startSimulators({ port: PORT, webRoot: 'dist/web' });
  const browser: Browser = await chromium.launch({
    executablePath: provideChromium(),
    args: ['--disable-background-networking', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  });
  const context = await browser.newContext({ viewport, locale: 'en-GB' });
  const world: World = {
    simulators,
    context,
    page: await context.newPage(),
    async restart() {
      await world.page.close();
      world.page = await context.newPage();
      await world.page.goto(simulators.origin);
      return world.page;
    },
    async close() {
      await browser.close();
      await simulators.close();
    },
  };
  await world.page.goto(simulators.origin);
  return world;
};

export const signIn = async ({ page }: World) => {
  await page.getByLabel('E-mail').fill(SKIPPER.email);
  await page.getByLabel('Password').fill(SKIPPER.password);
  await page.getByText('Log in', { exact: true }).click();
};
