import { type SpawnOptions, spawn } from 'node:child_process';

/** Runs a command to its end, with its output here. Fails in one line: the command has told the rest. */
export const run = (command: string, args: string[], options: SpawnOptions = {}) =>
  new Promise<void>((resolve, reject) => {
    const child = spawn(command, args, { stdio: 'inherit', ...options });
    child.on('error', reject);
    child.on('exit', (code, signal) =>
      code === 0
        ? resolve()
        : reject(new Error(`${[command, ...args].join(' ')} failed (${signal ?? `exit code ${code}`}).`)),
    );
  });

/** A script's whole work. When it fails, the process ends with one plain line that says why. */
export const script = (work: () => Promise<void>) =>
  work().catch((error: unknown) => {
    console.error(`\n${error instanceof Error ? error.message : error}`);
    process.exit(1);
  });
