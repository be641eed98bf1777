import { platform } from '@/platform';
import { hostOfUnit } from '../../link/unitAddress';

const PORT = 6633;
/** Its length in two bytes, a number, and "mont". */
const QUESTION = Uint8Array.of(0, 6, 0, 1, 0x6d, 0x6f, 0x6e, 0x74);
/** Milliseconds. */
const INTERVAL = 3000;
const PATIENCE = 5000;

export interface LinkEvents {
  /** The unit is there. */
  onThere(): void;
  /** Told once, and not after our own `close`. */
  onGone(): void;
}

export interface UnitLink {
  close(): void;
}

/** Knows of a chartplotter that it is there: while the connection lasts, and while it answers, if it ever does. */
export const linkToChartplotter = (address: string, { onThere, onGone }: LinkEvents): UnitLink => {
  let beat: ReturnType<typeof setInterval>;
  let hasAnswered = false;
  let patience: ReturnType<typeof setTimeout> | undefined;

  const ask = () => {
    connection.send(QUESTION).catch(() => {});
    // Nobody knows whether all of them answer.
    if (hasAnswered) patience ??= setTimeout(onGone, PATIENCE);
  };
  const connection = platform().connectTcp(
    { address: hostOfUnit(address), port: PORT },
    {
      onOpen() {
        beat = setInterval(ask, INTERVAL);
        onThere();
      },
      onBytes() {
        hasAnswered = true;
        clearTimeout(patience);
        patience = undefined;
      },
      onEnd: onGone,
    },
  );
  return {
    close() {
      clearInterval(beat);
      clearTimeout(patience);
      connection.close();
    },
  };
};
