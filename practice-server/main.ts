import { PRACTICE_PORT as port } from '../tools/ports.ts';
import { practiceServer } from './server.ts';

// A phone on the same network needs PRACTICE_HOST=0.0.0.0; everybody else is better off without.
const hosts = process.env.PRACTICE_HOST ? [process.env.PRACTICE_HOST] : ['127.0.0.1', '::1'];

for (const host of hosts) {
  const server = practiceServer();
  server.once('error', (error: NodeJS.ErrnoException) => {
    if (error.code === 'EADDRINUSE') {
      console.error(`Port ${port} is in use. Choose another one: PRACTICE_PORT=${port + 10}`);
      process.exit(1);
    }
    // A machine without IPv6 serves the other address all the same.
    if (host !== '::1') throw error;
  });
  server.listen(port, host, () => {
    if (host === hosts[0]) console.log(`Practice server: http://localhost:${port}`);
  });
}
