import { createServer } from 'node:net';
import path from 'node:path';

// The bundler reads this file as well, and both must know the same practice server.
try {
  process.loadEnvFile(path.resolve(import.meta.dirname, '../.env'));
} catch {
  // Nothing is set there.
}

function portOf(name: string, standard: number): number {
  const port = Number(process.env[name] || standard);
  if (Number.isInteger(port) && port > 0 && port < 65536) return port;
  console.error(`The setting ${name} is "${process.env[name]}"; it must be a port number.`);
  process.exit(1);
}

export const APP_PORT = portOf('APP_PORT', 8081);
export const PRACTICE_PORT = portOf('PRACTICE_PORT', 4700);
export const GALLERY_PORT = portOf('GALLERY_PORT', 8082);
/** Where the journeys find the built app. */
export const BUILT_PORT = portOf('BUILT_PORT', 8090);
/** Where the measurements find the empty app. */
export const EMPTY_PORT = portOf('EMPTY_PORT', 8091);

export function portIsFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });
}

/** The port itself or, if something answers there, the next one to offer in its place. */
export async function freePort(port: number): Promise<number> {
  return (await portIsFree(port)) ? port : freePort(port + 10);
}
