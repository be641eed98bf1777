import { spawn } from 'node:child_process';
import { once } from 'node:events';
import path from 'node:path';
import { CoastFile } from './coastFile';

const SCRIPT = path.join(import.meta.dirname, 'prepareWorld.mts');

/** The coasts of the world in a folder. Where they aren't yet, a process of its own makes them. */
export class WorldCoast {
  private readonly file: string;
  private preparing?: Promise<CoastFile | undefined>;
  private stop = () => {};

  constructor(folder: string) {
    this.file = path.resolve(folder, 'world.coast');
  }

  open() {
    return CoastFile.open(this.file);
  }

  /** Once in each run: whoever has no internet now goes on with the coarse chart. */
  prepare(): Promise<CoastFile | undefined> {
    this.preparing ??= this.run();
    return this.preparing;
  }

  private async run() {
    const child = spawn(process.execPath, ['--import', 'tsx', SCRIPT, this.file], {
      stdio: ['ignore', 'inherit', 'ignore'],
    });
    this.stop = () => child.kill();
    const [code] = await once(child, 'exit');
    if (code !== 0) {
      console.log('The coasts of the world could not be fetched: far from Oslo the chart stays coarse.');
      return undefined;
    }
    console.log('The chart now knows the coasts of the whole world.');
    return this.open();
  }

  close() {
    this.stop();
  }
}
