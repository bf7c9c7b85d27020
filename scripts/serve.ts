// Serves the app and the sample service until the process ends.
import path from 'node:path';
import { samplePassword, samplePeople } from '../sample-service/people';
import { startSampleServer } from '../sample-service/server';

/**
 * `||` instead of `??`, so that an empty PORT also gives 4280. It stays text, so that the messages
 * can quote what was entered.
 */
const port = process.env.PORT || '4280';

/**
 * Keyed by the error codes of Node.js. With port 4280 in use, the message suggests PORT=4281.
 */
const knownFailures: Record<string, string> = {
  EADDRINUSE: `Port ${port} is in use. Choose another one: PORT=${Number(port) + 1} npm start`,
  EACCES: `Port ${port} is reserved for the system. Choose one above 1023: PORT=4280 npm start`,
  ERR_SOCKET_BAD_PORT: `PORT is "${port}"; it has to be a number below 65536.`,
};

startSampleServer({ port: Number(port), staticDirectory: path.join(__dirname, '../build/browser') }).then(
  ({ url }) => {
    // Padding the addresses to 34 characters lines up the descriptions in a column.
    const people = samplePeople.map((person) => `  ${person.email.padEnd(34)} ${person.description}`);
    console.log(`\nKorvanta is at ${url}\n\nSample people (password ${samplePassword}):\n${people.join('\n')}`);
    console.log('\nPhone codes and e-mailed links appear below. Ctrl+C stops it.\n');
  },
  (error: NodeJS.ErrnoException) => {
    // An error without a known code is printed whole.
    const knownFailure = knownFailures[error.code ?? ''];
    console.error(knownFailure ? `\n${knownFailure}` : error);
    process.exit(1);
  },
);
