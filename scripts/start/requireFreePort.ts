import { createServer } from 'node:net';

/** Rejects when something answers on the port already, with a line that says what to do. */
export async function requireFreePort(port: number, whatToDo: string): Promise<void> {
  const server = createServer();
  await new Promise<void>((resolve, reject) => {
    server.once('error', cause =>
      reject(new Error(`Port ${port} is in use: ${whatToDo}`, { cause })),
    );
    server.listen(port, resolve);
  });
  await new Promise(resolve => server.close(resolve));
}
