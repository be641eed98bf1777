import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { provideChromium } from '../scripts/chromium.mts';
import { type Simulators, startSimulators } from '../simulators/server';
import { untilNoticeIsKept } from './stored';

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

/** Where the built application looks for its services. The browser finds them there, whichever port was free. */
const SERVICES = 'localhost:28888';

/** Of this process. */
const browsers = new Set<Browser>();

export const launchBrowser = async (...args: string[]): Promise<Browser> => {
  const browser = await chromium.launch({
    executablePath: provideChromium(),
    args: [
      '--disable-background-networking',
      '--use-angle=swiftshader',
      '--enable-unsafe-swiftshader',
      // Without a graphics card, putting the page together there costs more than drawing the chart.
      '--disable-gpu-compositing',
      ...args,
    ],
  });
  browsers.add(browser);
  return browser;
};

/** One for all worlds of this process, which follow each other at the same address. */
let shared: { browser: Browser; port: number } | undefined;

const openBrowser = async ({ origin }: Simulators) => {
  if (!shared?.browser.isConnected()) {
    const { host, port } = new URL(origin);
    const browser = await launchBrowser(`--host-resolver-rules=MAP ${SERVICES} ${host}`);
    shared = { browser, port: Number(port) };
  }
  return shared.browser;
};

/** The beginning of what is written on each open page, by its address. */
export const screens = async () => {
  const devices = [...browsers].flatMap((browser) => browser.contexts());
  const pages = devices.flatMap((device) => device.pages());
  const read = async (page: Page) => {
    const text = await page.locator('body').innerText({ timeout: 5000 }).catch(String);
    return [page.url(), text.replace(/\s+/g, ' ').slice(0, 600)];
  };
  return Promise.all(pages.map(read));
};

/** Of the present world. One whose start failed is still there, and holds the address. */
let running: Simulators | undefined;

const leave = async () => {
  await Promise.all((shared?.browser.contexts() ?? []).map((device) => device.close()));
  await running?.close();
  running = undefined;
};

export const openWorld = async (
  viewport = PHONE,
  speaker: { locale: string; timezoneId?: string } = { locale: 'en-GB' },
): Promise<World> => {
  await leave();
  const simulators = await startSimulators({
    port: shared?.port ?? 0,
    webRoot: process.env.WEB_ROOT ?? 'dist/web',
  });
  running = simulators;
  const browser = await openBrowser(simulators);
  const context = await browser.newContext({ viewport, ...speaker });
  await context.addInitScript(() => {
    // From the fifth start on, one in seven offers a survey over whatever is pressed next.
    const { random } = Math;
    Math.random = () => random() * 0.85;
  });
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
    close: leave,
  };
  await world.page.goto(simulators.origin);
  return world;
};

/** The account service's pages, which open in a window of their own. */
export const openAccountPages = async ({ page }: Pick<World, 'page'>, email: string) => {
  // The first step's field leads to the second step's, where somebody who turned back still is.
  await page.getByTestId(/^OrvaneSignupUI\/EMAIL_INPUT(_REF)?$/).click();
  await page.getByTestId('OrvaneSignupUI/EMAIL_INPUT_REF').fill(email);
  const opened = page.waitForEvent('popup');
  await page.getByTestId('OrvaneSignupUI/NEXT_BUTTON').getByRole('button').click();
  return opened;
};

/** A press at the same spot that follows faster than a person can read counts as an unsteady hand's. */
export const lookAround = (page: Page) => page.waitForTimeout(500);

/** What every newcomer goes through, also one who speaks French; the chart follows. */
export const passOnboarding = async ({ page }: World) => {
  const accept = page.getByRole('button', { name: /^Accept(er)?$/ });
  await page.getByRole('button', { name: /^(Get started|Commencer)$/ }).click();
  await lookAround(page);
  await accept.click();
  await accept.waitFor({ state: 'hidden' });
};

/**
 * Over whatever is pressed next, the chart introduces its menu, and then tells what the charts don't cover: each once to
 * each user.
 */
export const passNotice = async (world: World) => {
  const { page } = world;
  const introduction = page.getByRole('button', { name: /^(Done|Terminé)$/ });
  const notice = page.getByRole('button', { name: 'OK', exact: true });
  await introduction.or(notice).waitFor({ timeout: 60_000 });
  if (await introduction.isVisible()) {
    await introduction.click();
  }
  await notice.click();
  // After a restart right now it would come again.
  await untilNoticeIsKept(world);
};

export const signIn = async (world: World) => {
  const pages = await openAccountPages(world, SKIPPER.email);
  await pages.getByLabel('Password').fill(SKIPPER.password);
  await pages.getByRole('button', { name: 'Sign in' }).click();
  await passOnboarding(world);
  await passNotice(world);
};

/** Tells the page where the device is. */
export const standAt = async ({ context }: World, latitude: number, longitude: number) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude, longitude });
};

/** By a finger: the keyboard would bring up what lies out of its reach. */
export const openFromHome = (page: Page, name: string) => page.getByRole('button', { name }).first().click();

/** The sheet begins over two thirds of the chart, and over its buttons. The tab of the present sheet lowers it. */
export const lowerSheet = async (page: Page) => {
  await page.getByRole('tab', { selected: true }).click();
  await page.waitForTimeout(1000);
};
