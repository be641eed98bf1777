/*
 * Run as a process of its own by `WorldCoast`, this downloads the world's land, packs each cell in
 * memory and leaves a single coast file at the given path.
 */
import { renameSync, rmSync } from 'node:fs';
import { CELL_ZOOM, type CellKey, packLand, writeCoast } from './coastFile';
import { cutCoast } from './cutCoast';
import { fetchWorldData } from './worldData';

/** Fetches the coasts of the world and cuts them into the file that is named on the command line. */
const prepare = async (file: string) => {
  const folder = `${file}.new`;
  try {
    console.log('The chart is fetching the coasts of the world (27 MB, only once) …');
    const world = fetchWorldData(folder);

    console.log('The chart is cutting them into pieces; that takes half a minute …');
    const cells = new Map<CellKey, Buffer>();
    const all = 4 ** CELL_ZOOM;
    cutCoast(world, (key, land) => {
      cells.set(key, packLand(land));
      // There are 4 ** 8 = 65,536 cells, so this reports after every 16,384.
      if (cells.size % (all / 4) === 0) {
        console.log(`  ${(100 * cells.size) / all} %`);
      }
    });
    await writeCoast(`${folder}/world.coast`, cells);
    // Renaming only after the write has finished keeps a half-written file from ever appearing
    // under the final name.
    renameSync(`${folder}/world.coast`, file);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
};

const [, , file] = process.argv;
if (!file) throw new Error('Name the file to write.');
await prepare(file);
