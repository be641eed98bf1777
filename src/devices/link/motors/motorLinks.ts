import { observedPerRun } from '@/core/store/observedPerRun';

/** Which of the newer motors this phone is connected with now, by their addresses. */
interface MotorLinks {
  /** In the order in which they came. */
  connected: readonly string[];
  connecting: readonly string[];
}

const links = observedPerRun<MotorLinks>({ connected: [], connecting: [] });
export const { get: motorLinks, subscribe: onMotorLinks, useValue: useMotorLinks } = links;

const change = (part: Partial<MotorLinks>) => links.set({ ...links.get(), ...part });

const without = (addresses: readonly string[], gone: string) => addresses.filter((one) => one !== gone);

export const beginConnecting = (address: string) =>
  change({ connecting: [...without(motorLinks().connecting, address), address] });
export const endConnecting = (address: string) =>
  change({ connecting: without(motorLinks().connecting, address) });

/** As the motor's link tells it, whoever has connected it. */
export const noteLink = (address: string, isConnected: boolean) => {
  const others = without(motorLinks().connected, address);
  const isKnown = motorLinks().connected.includes(address);
  change({
    connected: isConnected ? (isKnown ? motorLinks().connected : [...others, address]) : others,
    connecting: without(motorLinks().connecting, address),
  });
};
export const loseAllLinks = () => change({ connected: [] });
