import { CLIENT_EXCEPTION_TYPES, CLIENT_SOURCE_PATTERN } from './clientDiagnosticEvent';

type SafeClientException = { exception_type?: string; source_location?: string };

/** What may be told of a thrown value: the kind of error and the place in the app's own bundle. */
export function safeClientException(value: unknown): SafeClientException {
  try {
    if (!(value instanceof Error)) return {};
    const exception_type = CLIENT_EXCEPTION_TYPES.includes(value.name) ? value.name : 'Error';
    const source_location = locationInStack(value);
    return source_location ? { exception_type, source_location } : { exception_type };
  } catch {
    return {};
  }
}

function locationInStack({ message, stack = '' }: Error): string | undefined {
  // Before the frames stands the message, and its lines may quote what the user typed.
  const framesStart = message && stack.includes(message) ? stack.indexOf(message) + message.length : 0;
  const lines = stack
    .slice(framesStart, framesStart + 8192)
    .split('\n')
    .slice(1, 21);
  return lines.map(locationInLine).find((location) => location !== undefined);
}

function locationInLine(line: string): string | undefined {
  // The file's own name, without the folders or the origin before it.
  const names = line.slice(0, 512).split(/[\s()@/]/);
  return names.find((name) => CLIENT_SOURCE_PATTERN.test(name));
}
