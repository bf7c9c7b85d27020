import { samplePassword, samplePeople } from '../sample-service/people';
import { startSampleServer } from '../sample-service/server';

const port = Number(process.env.PORT || 4280);

function isTaken(error: unknown) {
  return error instanceof Error && 'code' in error && error.code === 'EADDRINUSE';
}

startSampleServer({ port, staticDirectory: process.argv[2] }).then(
  ({ url }) => {
    const people = samplePeople.map((person) => `  ${person.email.padEnd(34)} ${person.description}`);
    console.log(`\nKorvanta is at ${url}\n\nSample people (password ${samplePassword}):\n${people.join('\n')}`);
    console.log('\nPhone codes and e-mailed links appear below. Ctrl+C stops it.\n');
  },
  (error: unknown) => {
    if (!isTaken(error)) throw error;
    console.error(`\nPort ${port} is in use. Choose another one: PORT=${port + 1} npm start`);
    process.exit(1);
  },
);
