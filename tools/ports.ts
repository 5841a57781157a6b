import { createServer } from 'node:net';

export const APP_PORT = Number(process.env.APP_PORT ?? 8081);
export const PRACTICE_PORT = Number(process.env.PRACTICE_PORT ?? 4700);

export function portIsFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, () => probe.close(() => resolve(true)));
  });
}
