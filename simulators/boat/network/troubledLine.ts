import { type Duplex, duplexPair, Transform } from 'node:stream';

export interface Trouble {
  /** Takes connections, and neither announces itself nor answers. */
  isSilent: boolean;
  /** Milliseconds until an answer comes. */
  delay: number;
  /** The connection breaks amid its first answer. */
  breaksOff: boolean;
}

/** A line on which answers fail to come, come late, or by half: as the unit is at that moment. Gives the end at which it speaks. */
export const troubledLine = (line: Duplex, trouble: () => Trouble): Duplex => {
  const [far, unitEnd] = duplexPair();
  const heard = new Transform({
    transform: (bytes, _encoding, done) => done(null, trouble().isSilent ? undefined : bytes),
  });
  line.pipe(heard).pipe(far);

  let before: Promise<unknown> = Promise.resolve();
  const inTurn = (work: () => void) => {
    const { delay } = trouble();
    const pause = delay > 0 && new Promise((resolve) => setTimeout(resolve, delay));
    before = before.then(() => pause).then(() => trouble().isSilent || line.destroyed || work());
  };
  far.on('data', (answer: Buffer) =>
    inTurn(() => {
      const { breaksOff } = trouble();
      line.write(breaksOff ? answer.subarray(0, answer.length / 2) : answer);
      if (breaksOff) line.destroy();
    }),
  );
  far.on('end', () => inTurn(() => line.end()));
  line.on('close', () => unitEnd.destroy());
  unitEnd.on('close', () => unitEnd.writableFinished || line.destroy());
  return unitEnd;
};
