import { once } from 'node:events';
import { createServer } from 'node:net';

/** Fails, with what to do, where somebody else listens already. */
export const needPort = async (port: number, setting: string) => {
  const server = createServer().listen(port);
  try {
    await once(server, 'listening');
  } catch {
    throw new Error(
      `Port ${port} is taken: is another one running? Stop it, or choose a port: ${setting}=${port + 1} npm start`,
    );
  }
  server.close();
  await once(server, 'close');
};
