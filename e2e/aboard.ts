import type { World } from './browser';

/** From now on the page is where the simulated boat is, once that sails. Gives what ends it. */
export const goAboard = async ({ context, page, simulators: { boat } }: World) => {
  await context.grantPermissions(['geolocation']);
  const browser = await context.newCDPSession(page);
  const follow = async () => {
    const position = boat.position();
    if (position) {
      await browser.send('Emulation.setGeolocationOverride', position);
    }
  };
  await follow();
  const timer = setInterval(() => follow().catch(() => clearInterval(timer)), 1000);
  return () => clearInterval(timer);
};
