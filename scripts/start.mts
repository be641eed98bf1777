import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { startSimulators } from '../simulators/server';
import { bundlerEnvironment } from './buildSettings';
import { needPort } from './ports';
import { script } from './run';

// The bundler reads it too, but what it is given here counts more.
if (existsSync('.env.local')) {
  process.loadEnvFile('.env.local');
}
const PORT = Number(process.env.PORT ?? 8081);
const CLOUD_PORT = Number(process.env.CLOUD_PORT ?? 28888);
const DATA_FILE = process.env.DATA_FILE ?? '.data/cloud.sqlite';
const EXPO = 'node_modules/expo/bin/cli';
const address = `http://localhost:${PORT}`;

/** The entry loads it by itself, in a part of its own. */
const APPLICATION = '/src/app/startApplication.bundle';

/** The page names its script; only when all that it loads has been built is there something to see. */
const isReady = async () => {
  try {
    const page = await (await fetch(address)).text();
    const source = /<script src="([^"]+)"/.exec(page)?.[1];
    if (source === undefined || !(await fetch(new URL(source, address))).ok) {
      return false;
    }
    const { search } = new URL(source, address);
    await fetch(`${address}${APPLICATION}${search}&modulesOnly=true&runModule=false`);
    return true;
  } catch {
    return false;
  }
};

/** Brings up the simulated world and the application, and says where to open it. */
script(async () => {
  await needPort(CLOUD_PORT, 'CLOUD_PORT');
  await needPort(PORT, 'PORT');

  console.log('Starting the simulated cloud …');
  const simulators = await startSimulators({
    port: CLOUD_PORT,
    host: process.env.HOST,
    dataFile: DATA_FILE,
    hasLife: true,
    onMail: ({ to, link }) => console.log(`Link for ${to}: ${link}`),
  });
  console.log(`  it answers at ${simulators.origin}`);

  console.log('Starting the application; the first time takes a minute …');
  const bundler = spawn(process.execPath, [EXPO, 'start', '--port', String(PORT)], {
    env: bundlerEnvironment({
      ...process.env,
      SERVICES_ORIGIN: process.env.SERVICES_ORIGIN ?? simulators.origin,
    }),
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  bundler.stdout.on('data', (text: Buffer) => process.env.VERBOSE && process.stdout.write(text));

  const stop = async (code: number) => {
    bundler.kill();
    await simulators.close();
    process.exit(code);
  };
  bundler.on('exit', (code) => stop(code ?? 1));
  process.on('SIGINT', () => stop(0));
  process.on('SIGTERM', () => stop(0));

  while (!(await isReady())) {
    await new Promise((resolve) => setTimeout(resolve, 500));
  }
  const account = 'Sign in as skipper@example.com with the password sailing-away. ';
  console.log(`
Open ${address}
${process.env.DESIGN_SHOWCASE ? '' : account}Ctrl+C stops everything.`);
});
