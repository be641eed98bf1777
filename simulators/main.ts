/*
 * Starts the simulators with settings from the environment, tells where they answer, and keeps
 * them running until a signal closes them.
 */
import { startSimulators } from './server';

const start = async () => {
  const { PORT, HOST, DATA_FILE = '.data/cloud.sqlite', WEB_ROOT } = process.env;
  const simulators = await startSimulators({
    port: PORT ? Number(PORT) : 28888,
    host: HOST,
    dataFile: DATA_FILE,
    hasLife: true,
    webRoot: WEB_ROOT,
    log: console.log,
    onMail: ({ to, link }) => console.log(`Link for ${to}: ${link}`),
  });
  console.log(`The simulated cloud answers at ${simulators.origin} and keeps its data in ${DATA_FILE}.`);
  console.log('Sign in as skipper@example.com with the password sailing-away, or sign up.');
  if (WEB_ROOT) {
    console.log(`The application in ${WEB_ROOT} is served at ${simulators.origin}/`);
  }

  const stop = async () => {
    await simulators.close();
    process.exit();
  };
  // With `once`, a second signal of the same kind during a slow close ends the process
  // immediately.
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
};

start().catch((error) => {
  console.error(error.code === 'EADDRINUSE' ? 'The port is in use: is another one running?' : error);
  // Only sets the code, so that pending output can still be written.
  process.exitCode = 1;
});
