import { CLIENT_EXCEPTION_TYPES, CLIENT_SOURCE_PATTERN } from './clientDiagnosticEvent';

type SafeClientException = { exception_type?: string; source_location?: string };

/** Returns what may be reported of a thrown value: the error type and the location in the app's own bundle. */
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
  // The stack begins with the message, which may quote user input: only the frames after it are searched.
  const framesStart = message && stack.includes(message) ? stack.indexOf(message) + message.length : 0;
  const lines = stack
    .slice(framesStart, framesStart + 8192)
    .split('\n')
    .slice(1, 21);
  return lines.map(locationInLine).find((location) => location !== undefined);
}

function locationInLine(line: string): string | undefined {
  // Matches the file name alone, without its folders or origin.
  const names = line.slice(0, 512).split(/[\s()@/]/);
  return names.find((name) => CLIENT_SOURCE_PATTERN.test(name));
}
