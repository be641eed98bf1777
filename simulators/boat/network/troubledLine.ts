import { type Duplex, duplexPair } from 'node:stream';

export interface Trouble {
  /** Milliseconds until an answer comes. */
  delay: number;
  /** The connection breaks amid its first answer. */
  breaksOff: boolean;
}

/** A line on which answers come late, or by half. Gives the end at which a unit speaks. */
export const troubledLine = (line: Duplex, { delay, breaksOff }: Trouble): Duplex => {
  const [far, unitEnd] = duplexPair();
  line.pipe(far);
  const later = (work: () => void) => setTimeout(work, delay);
  far.on('data', (answer: Buffer) =>
    later(() => {
      line.write(breaksOff ? answer.subarray(0, answer.length / 2) : answer);
      if (breaksOff) line.destroy();
    }),
  );
  far.on('end', () => later(() => line.end()));
  line.on('close', () => unitEnd.destroy());
  unitEnd.on('close', () => unitEnd.writableFinished || line.destroy());
  return unitEnd;
};
